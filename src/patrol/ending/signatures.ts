// Signatures under a record: whose they are, and where those of an inspection are kept.
import { ask, inDoubt, tellNoData, type AskOptions } from '@/common/asking/ask'
import { submit } from '@/common/asking/submit'
import { listIn } from '@/common/asking/listIn'
import { newSince, noteKnown } from '@/common/asking/newSince'
import { sendOnce } from '@/common/asking/sendOnce'
import type { Answer } from '@/common/asking/useSave'
import { storeFile } from '@/common/recording/storeFile'
import { keepOwn } from '@/common/recording/ownFiles'
import type { Drawing } from '@/common/recording/strokes'
import { notice } from '@/common/showing/notices'
import type { Id } from '@/common/store'
import { user } from '@/common/user'
import { dateFormat } from '@/common/words/dates'

/** 1 the inspectors, 2 the inspected party. */
export type Side = 1 | 2

export const sideNames = { 1: '检查人签名', 2: '被检查人签名' }

export interface Signature {
  id: number
  /** Address or stored path of the picture. */
  path: string
  time: string
}

/** Where the signatures of a record are kept. Nothing answered means that the user has been told. */
export interface SignatureSource {
  load(side: Side): Promise<Signature[] | undefined>
  remove(id: Signature['id']): Promise<unknown>
  save(side: Side, jpeg: File, drawing: Drawing): Promise<Answer>
}

/** A signature under an inspection. */
export interface StoredSignature {
  id: number
  signatureImgUrl: string
  addtime: string | number
}

/** A signature under an ordinary patrol. */
export interface FreeSignature {
  id: number
  url?: string
  addtime: string
}

export function signaturesOf(patrolTroubleshootId: Id | undefined): SignatureSource {
  async function load(type: Side, options?: AskOptions) {
    if (!patrolTroubleshootId) return []
    const query = { patrolTroubleshootId, type }
    const path = '/partroInspection/signatureSelect'
    const reply = await ask<StoredSignature[] | ''>(path, { query, ...options })
    // None at all is an empty text.
    return (
      reply &&
      listIn(reply.rows || []).map(({ id, signatureImgUrl: path, addtime }) => ({
        id,
        path,
        time: dateFormat(addtime, 'yyyy-MM-dd  h:m:s'),
      }))
    )
  }

  const remove = (id: number) =>
    ask('/partroInspection/deleteVoice', { query: { patrolTroubleshootInfoId: id, type: 2 } })

  return {
    load,
    remove,
    async save(type, multipartFile, drawing) {
      const url = (drawing.name ??= await storeFile('/partroInspection/uploadImg', multipartFile))
      if (!url) return
      keepOwn(url, URL.createObjectURL(multipartFile))
      const send = () =>
        submit('/partroInspection/signatureSave', {
          query: { userId: user.id, patrolTroubleshootId, url, type },
          other: ({ msg }) => notice(`保存签名失败:${msg ?? ''}`),
        })
      return sendOnce(drawing, url, send, {
        async arrived(sent) {
          const stored = await load(type, inDoubt)
          return stored && (stored.find(({ path }) => path === sent) ?? false)
        },
        found: async ({ id }, changed) => !changed || !!(await remove(id)),
      })
    },
  }
}

const asText = (file: File) =>
  new Promise<string>((resolve) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.readAsDataURL(file)
  })

/** Those on the list from which the pad was opened. */
let listed: ReturnType<typeof noteKnown> | undefined

/** Those of an ordinary patrol; the picture itself travels in the request. */
export function signaturesOfFree(noweInfoId: number | string | undefined): SignatureSource {
  async function load(type: Side, options?: AskOptions) {
    if (!noweInfoId) return []
    const reply = await ask<FreeSignature[] | null>('/partroInspection/selectGenerySignature', {
      query: { noweInfoId, type },
      other: tellNoData,
      ...options,
    })
    return (
      reply &&
      listIn(reply.rows).map(({ id, url, addtime: time }) => ({
        id,
        // Unlike other stored files it doesn't lie below the edition.
        path: url ? new URL(url, location.href).href : '',
        time,
      }))
    )
  }

  const remove = (id: number) =>
    ask('/partroInspection/delGenerySignature', { query: { id }, other: tellNoData })

  return {
    load(side) {
      const stored = load(side)
      listed = noteKnown(async () => (await stored)?.map(({ id }) => id))
      return stored
    },
    remove,
    async save(type, jpeg, drawing) {
      const imgUrl = await asText(jpeg)
      const send = () =>
        submit('/partroInspection/saveGenerySignature', {
          form: { userId: user.id, noweInfoId, imgUrl, type },
          other: ({ msg }) => notice(msg || '保存签名失败！'),
        })
      return sendOnce(drawing, (drawing.name ??= String(Date.now())), send, {
        known: () => listed?.(),
        async arrived(_, known) {
          const stored = await load(type, inDoubt)
          return stored && (newSince(known, stored, ({ id }) => id)[0] ?? false)
        },
        found: async ({ id }, changed) => !changed || !!(await remove(id)),
      })
    },
  }
}
