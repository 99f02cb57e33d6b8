// Reads a photo of a point: the recognition service finds its text, and the backend the point that it names.
import { ask, askBare, quietly } from '@/common/asking/ask'
import { storeFile } from '@/common/recording/storeFile'
import { settings } from '@/platform/settings'
import { readText } from '@/platform/textRecognition'
import { notesIn, type PhotoNote } from './pointPhotos'
import type { PointName } from './replies'

export interface Found {
  name?: string
  id?: number
  time?: string
  /** Why no patrol comes of it. */
  fault?: string
}

/** What it tells of each point in it; what could not be read or found has a fault. */
export async function readPointPhoto(photo: Blob): Promise<Found[]> {
  if (!(await storeFile('/partroInspection/uploadImg', photo, { wait: false })))
    return [{ fault: '照片没有上传成功' }]
  try {
    const notes = notesIn(await readText(photo, await newToken()))
    return notes.length ? await Promise.all(notes.map(find)) : [{ fault: '照片上没有灾害点' }]
  } catch {
    return [{ fault: '照片没有识别成功' }]
  }
}

/** Each photo is read with a token of its own. */
async function newToken() {
  const { key, secret } = settings.textRecognition
  const query = { ak: key || undefined, sk: secret || undefined }
  const token = await askBare<string>('/getAssessToken', { query, wait: false, broken: 'silent' })
  if (typeof token !== 'string' || !token) throw new Error('No token')
  return token
}

async function find({ name, time }: PhotoNote): Promise<Found> {
  const reply = await ask<PointName>('/partroInspection/GeologicalDisasterGetByName', {
    query: { name },
    ...quietly,
    ok: 'any',
  })
  if (!reply) return { name, fault: '网络异常，没有查到这个灾害点' }
  if (reply.code !== 200 || !reply.rows) return { name, fault: '没有找到这个灾害点' }
  const found = reply.rows.name || name
  return time
    ? { name: found, time, id: reply.rows.id }
    : { name: found, fault: '照片上没有上传时间' }
}
