// Pictures of geological-hazard and flood points.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'
import { savedPhotos } from '../pointPhotos'

/**
 * Spread into each picture of a slope. A picture that names launch or saved after the spread would
 * replace that whole object, not add to it.
 */
const slopes = {
  launch: { dzzhfx: 13, dzzhfxid: 11 },
  saved: { Title: '地质灾害', typelb: '地质灾害' },
}

/** The second slope of a community has been patrolled before. */
async function openPoint(phone: Phone) {
  await phone.open('/dzzhfxlist')
  // The count starts at 0 and takes in every button of main, so 2 means the third button there. A
  // new button above the list would shift the choice.
  await phone.page.locator('main button').nth(2).tap()
}

async function openRecords(phone: Phone) {
  await openPoint(phone)
  // Only the beginning of the text is fixed, so whatever follows these words on the button may
  // change.
  await phone.tap(/^巡查记录/)
}

/** Of the last one nobody knows when it was taken. */
async function readPhotos({ page }: Phone) {
  const files = await savedPhotos(page, [7_001_110, 7_001_112, 7_001_113])
  // The listener has to stand before the tap, or the chooser would open with nobody to answer it.
  // It serves one chooser and then removes itself.
  page.once('filechooser', (chooser) => chooser.setFiles(files))
  await page.getByText('选择照片').tap()
  // Reading the photos takes time; this text marks the end of it.
  await page.getByText('失败记录').waitFor()
}

export default [
  { path: '/dzzhfx', as: 'street worker', ...slopes },
  { path: '/dzzhfxlist', as: 'street worker', ...slopes },
  { path: '/dzzhfxdetail', as: 'street worker', ...slopes, after: openPoint },
  { path: '/dzzhfxdetailxcpc', as: 'street worker', ...slopes, after: openRecords },
  { path: '/dzzhtpsb', after: readPhotos },
  {
    path: '/dzzhtpsblist',
    as: 'street worker',
    ...slopes,
    async after(phone) {
      await openRecords(phone)
      // Opens the last button of the records first, and only then goes to the list of photos by
      // its address.
      await phone.page.locator('main button').last().tap()
      await phone.open('/dzzhtpsblist')
    },
  },
  {
    path: '/dzzh',
    launch: { dzzhitem: { headingId: 13, name: '建设路234号楼后侧边坡', address: '建设路234号' } },
    saved: { patrolTroubleshootId: 5 },
  },
  { path: '/swyj_dome', as: 'street worker' },
  {
    path: '/swyj_dome',
    title: 'entry',
    as: 'street worker',
    after: (phone) => phone.tap('录入水位'),
  },
  {
    path: '/swyj_dome',
    title: 'yesterday',
    as: 'street worker',
    // Several points carry this label; the last of them is stepped back.
    after: (phone) => phone.page.getByLabel('上一期').last().tap(),
  },
  {
    path: '/swyj_dome',
    title: 'warning',
    as: 'street worker',
    async after(phone) {
      // The field for the level exists only once the entry form is open, so this tap must come
      // first.
      await phone.tap('录入水位')
      await phone.type('水位:', '182.35')
      await phone.tap('确定')
    },
  },
] satisfies Picture[]
