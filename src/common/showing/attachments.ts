// Files that hang on a record: which ones a phone can show, and opening one.
import { ref } from 'vue'
import { host } from '@/platform/host'
import { waitFor } from '../asking/waitFor'
import { fileUrl } from '../edition'
import { notice } from './notices'

export interface Attachment {
  /** Where the backend keeps it; a file without a place isn't shown. */
  path?: string | null
  name?: string | null
}

const pictures = 'png jpg jpeg bmp gif webp psd svg tiff'
const shown = `${pictures} txt pdf doc docx xls xlsx pptx`.split(' ')

/** The kind of a file by the end of its name, like "pdf"; "" where it has none. */
export const kindOf = (path: string) => /[^/]\.([^./]+)$/.exec(path)?.[1]!.toLowerCase() ?? ''
export const isPicture = (path: string) => pictures.split(' ').includes(kindOf(path))

/** Downloads a file and hands it to the phone. */
export async function openAttachment({ path, name }: Attachment & { path: string }) {
  const kind = kindOf(path)
  if (!shown.includes(kind)) return void notice(`手机打不开这种文件${kind && `（${kind}）`}`)
  const share = ref(0)
  const received = (part: number) => (share.value = part)
  const coming = host.download(fileUrl(path), received).catch(() => undefined)
  const file = await waitFor(coming, '正在打开', share)
  if (!file) return void notice('下载失败，请重试')
  const title = name && kindOf(name) === kind ? name : file.name
  host.openFile(new File([file], title, { type: file.type }))
}
