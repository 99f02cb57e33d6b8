// Signatures under a record: whose they are, and where those of an inspection are kept.
import { ask, tellNoData } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { storeFile } from '@/common/recording/storeFile'
import { keepOwn } from '@/common/recording/ownFiles'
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
  save(side: Side, jpeg: File): Promise<unknown>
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

/** Takes out a signature whose answer got lost: the new one stands for it. Answers whether none is left. */
async function replaceSent(
  { load, remove }: Pick<SignatureSource, 'load' | 'remove'>,
  type: Side,
  sent: string | undefined,
) {
  if (!sent) return true
  const stored = await load(type)
  const twin = stored?.find(({ path }) => path === sent)
  return twin ? remove(twin.id) : !!stored
}

export function signaturesOf(patrolTroubleshootId: Id | undefined): SignatureSource {
  /** Path of the picture that was saved last, as far as we know in vain. */
  let sent: string | undefined

  async function load(type: Side) {
    if (!patrolTroubleshootId) return []
    const query = { patrolTroubleshootId, type }
    const reply = await ask<StoredSignature[] | ''>('/partroInspection/signatureSelect', { query })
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
    async save(type, multipartFile) {
      if (!(await replaceSent({ load, remove }, type, sent))) return
      const url = await storeFile('/partroInspection/uploadImg', multipartFile)
      if (!url) return
      sent = url
      keepOwn(url, URL.createObjectURL(multipartFile))
      return ask('/partroInspection/signatureSave', {
        query: { userId: user.id, patrolTroubleshootId, url, type },
        other: ({ msg }) => notice(`保存签名失败:${msg ?? ''}`),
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

/** Those of an ordinary patrol; the picture itself travels in the request. */
export function signaturesOfFree(noweInfoId: number | string | undefined): SignatureSource {
  /** The picture that was saved last, as far as we know in vain. */
  let sent: string | undefined

  async function load(type: Side) {
    if (!noweInfoId) return []
    const reply = await ask<FreeSignature[] | null>('/partroInspection/selectGenerySignature', {
      query: { noweInfoId, type },
      other: tellNoData,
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
    load,
    remove,
    async save(type, jpeg) {
      if (!(await replaceSent({ load, remove }, type, sent))) return
      const imgUrl = (sent = await asText(jpeg))
      return ask('/partroInspection/saveGenerySignature', {
        form: { userId: user.id, noweInfoId, imgUrl, type },
        other: ({ msg }) => notice(msg || '保存签名失败！'),
      })
    },
  }
}
