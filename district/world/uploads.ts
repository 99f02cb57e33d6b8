// Uploaded photos, videos and recordings: checked, kept, and served again under the answered path.
import { type Call, refuse } from '../http/operations'
import { day } from './clock'

export interface StoredFile {
  type: string
  data: Buffer
}

/** A text file, as the desktop of an office writes it. */
export const storedText = (lines: string[]): StoredFile => ({
  type: 'text/plain; charset=utf-8',
  data: Buffer.from(lines.join('\r\n')),
})

const megabyte = 1024 * 1024
const sorts = {
  image: { name: '图片', folder: 'img', limit: 20 * megabyte },
  video: { name: '视频', folder: 'mv', limit: 200 * megabyte },
  audio: { name: '录音', folder: 'voice', limit: 20 * megabyte },
}
type Sort = keyof typeof sorts

/** What a file is, by its first bytes: its name and declared type prove nothing. */
const signatures: [start: RegExp, type: string][] = [
  [/^\xff\xd8\xff/, 'image/jpeg'],
  [/^\x89PNG/, 'image/png'],
  [/^GIF8/, 'image/gif'],
  [/^RIFF.{4}WEBP/s, 'image/webp'],
  [/^.{4}ftyp(?:heic|heix|mif1)/s, 'image/heic'],
  [/^.{4}ftypM4A/s, 'audio/mp4'],
  [/^.{4}ftyp/s, 'video/mp4'],
  [/^\x1a\x45\xdf\xa3/, 'video/webm'],
  [/^RIFF.{4}WAVE/s, 'audio/wav'],
  [/^#!AMR/, 'audio/amr'],
  [/^ID3|^\xff[\xe2-\xfb]/, 'audio/mpeg'],
  [/^OggS/, 'audio/ogg'],
]

function typeOf(data: Buffer, declared: string) {
  const start = data.toString('latin1', 0, 16)
  const type = signatures.find(([signature]) => signature.test(start))?.[1]
  // Browsers record sound into the containers of videos.
  return declared.startsWith('audio/') ? type?.replace('video/', 'audio/') : type
}

/** Keeps the file of an upload and answers its path, which begins below the edition base. */
export function keepFile({ files, world }: Call, sort: Sort, field = files[0]?.field): string {
  const { name, folder, limit } = sorts[sort]
  const file = files.find((one) => one.field === field)
  if (!file?.size) throw refuse(`请选择要上传的${name}`)
  if (file.size > limit) throw refuse(`${name}不能超过${limit / megabyte}MB`)
  const type = typeOf(file.data, file.type)
  if (!type?.startsWith(sort)) throw refuse(`只能上传${name}文件`)
  const path = `/upload/${folder}/${day(0)}/${world.newId()}.${type.split('/')[1]}`
  world.files.set(path, { type, data: file.data })
  return path
}
