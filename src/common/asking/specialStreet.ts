// Whether the user belongs to the street Quellis, whose users get menus and rules of their own.
import { edition } from '../edition'
import { rights, user } from '../user'
import { ask, quietly } from './ask'

/** Asked at the start, with the choice of an edition, and at every visit to the home screen or patrol hub. */
export async function askSpecialStreet() {
  if (!edition.number) return
  const { id } = user
  const reply = await ask<number | null>('/partroInspection/isQLXStreet', {
    ...quietly,
    query: { userId: id },
    ok: 'any',
    always: true,
  })
  // Somebody else may have signed in before the answer came.
  if (reply && id === user.id) rights.specialStreet.set(String(reply.rows ?? ''))
}
