// The news feed of the home screen: reports of patrols, and the district's own announcements.
import { photoPath } from './archives'
import { daysAgo, minutesAgo } from './clock'
import type { Finding, Inspection } from './inspections'

export interface NewsItem {
  id: number
  /** The inspection it reports; none for an announcement. */
  inspection?: number
  title: string
  /** Formatted text. */
  text: string
  author: string
  time: string
  pinned: boolean
  shared: boolean
  tasks: number
  photos: string[]
  videos: string[]
  address: string
  object: string
}

const announcements: [title: string, text: string][] = [
  [
    '全区冬春火灾防控工作部署会召开',
    '会议要求，各街道、各部门要<b>压实责任</b>，对九小门店、住改非逐户排查。',
  ],
  ['区应急管理局开展加油站夜间突击检查', '检查组重点查看了<i>卸油作业</i>、静电接地和值班记录。'],
  ['“安全生产月”宣传走进社区', '工作人员向居民讲解家庭用气、用电安全常识，发放资料300余份。'],
]

export function buildNews(
  inspections: Inspection[],
  findings: Finding[],
  authorOf: (user: number) => string,
  newId: () => number,
): NewsItem[] {
  const reports = findings.map((finding): NewsItem => {
    const inspection = inspections.find(({ id }) => id === finding.inspection)!
    return {
      id: newId(),
      inspection: inspection.id,
      title: `${inspection.name}：${finding.text}`,
      text: `<p>${finding.text}。</p>`,
      author: authorOf(inspection.user),
      time: inspection.finished ?? inspection.started,
      pinned: false,
      shared: finding.id % 5 === 0,
      tasks: inspection.tasks.length,
      photos: finding.photos.map(({ path }) => path),
      videos: [],
      address: inspection.address,
      object: inspection.name,
    }
  })
  const own = announcements.map(([title, text], place): NewsItem => ({
    id: newId(),
    title,
    text: `<p>${text}</p>`,
    author: '区安委办',
    time: place ? daysAgo(place, 15) : minutesAgo(90),
    pinned: !place,
    shared: false,
    tasks: 0,
    photos: [photoPath('hall', place + 1), photoPath('block', place + 1)],
    videos: [],
    address: '云栖区人民政府',
    object: '',
  }))
  return [...own, ...reports]
}
