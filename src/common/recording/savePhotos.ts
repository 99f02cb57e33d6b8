// Saves photos of a record into the phone's gallery.
import { host } from '@/platform/host'
import { waitFor } from '../asking/waitFor'
import { choose } from '../choosing/sheets'
import { notice } from '../showing/notices'

/** Asks whether to save the photo that was held or all of its list. */
export async function offerToSave(addresses: string[], held: number) {
  const all = `一键保存所有图片(${addresses.length})`
  const choice = await choose({ choices: ['保存图片', all] })
  if (choice)
    await waitFor(savePhotos(choice.id === all ? addresses : [addresses[held]!]), '正在保存...')
}

async function savePhotos(addresses: string[]) {
  const loaded = await Promise.allSettled(addresses.map((address) => host.download(address)))
  const pictures = loaded.flatMap((one) => (one.status === 'fulfilled' ? [one.value] : []))
  if (pictures.length && !(await host.saveToGallery(pictures)))
    return void notice('保存失败，请重试')
  void notice(pictures.length < addresses.length ? '下载失败，请重试' : '保存成功')
}
