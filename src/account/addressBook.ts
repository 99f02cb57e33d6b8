// The units and people of the address book.
import { ask } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'

export interface ListedUnit {
  dwId: number | string
  dwName: string | null
  /** How many people are listed; some districts write a text. */
  number: number | string
  /** Numbers joined by commas. */
  officeTel?: string | null
  dutyTel?: string | null
}

export interface ListedPerson {
  username: string | null
  /** Position. */
  zhiwu?: string | null
  phone?: string | null
}

/** What can be called; "0" stands for no number. */
export const numbersIn = (joined: string | null | undefined) =>
  String(joined ?? '')
    .split(',')
    .map((number) => number.trim())
    .filter((number) => number && Number(number) !== 0)

/** The people of a unit who can be called. */
export async function askPeople(dwId: unknown) {
  const reply = await ask<ListedPerson[] | null>('/addressBook/selectUserInfo', {
    query: { dwId: String(dwId ?? '') },
    ok: 'read',
    wait: false,
  })
  return reply && listIn(reply.rows).filter(({ phone }) => phone)
}
