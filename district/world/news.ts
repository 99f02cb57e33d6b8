// Announcements of the district; the rest of the news feed are its patrols.
import { photoPath } from '../town/index'
import { daysAgo, minutesAgo } from './clock'

export interface Announcement {
  id: number
  title: string
  /** Formatted text. */
  text: string
  author: string
  time: string
  pinned: boolean
  photos: string[]
}

/** What was found, without what was done about it. */
export const headline = (text: string) => text.split('，')[0]!.replace(/。$/, '')

const announcements: [title: string, text: string][] = [
  [
    '全区冬春火灾防控工作部署会召开',
    '会议要求，各街道、各部门要<b>压实责任</b>，对九小门店、住改非逐户排查。',
  ],
  ['区应急管理局开展加油站夜间突击检查', '检查组重点查看了<i>卸油作业</i>、静电接地和值班记录。'],
  ['“安全生产月”宣传走进社区', '工作人员向居民讲解家庭用气、用电安全常识，发放资料300余份。'],
]

export const buildAnnouncements = (newId: () => number): Announcement[] =>
  announcements.map(([title, text], place) => ({
    id: newId(),
    title,
    text: `<p>${text}</p>`,
    author: '区安委办',
    time: place ? daysAgo(place, 15) : minutesAgo(90),
    pinned: !place,
    photos: [photoPath('hall', place + 1), photoPath('block', place + 1)],
  }))
