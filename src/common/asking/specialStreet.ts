// Whether the user belongs to the street Quellis, whose users get menus and rules of their own.
import { edition } from '../edition'
import { rights, user } from '../user'
import { ask, quietly } from './ask'

/**
 * Asked at the start, with the choice of an edition, and at every visit to the home screen or patrol hub. A refusal
 * answers nothing, and changes nothing.
 */
export async function askSpecialStreet(): Promise<{ specialStreet: boolean } | undefined> {
  if (!edition.number) return
  const { id } = user
  const reply = await ask<number | null>('/partroInspection/isQLXStreet', {
    ...quietly,
    query: { userId: id },
    ok: 'read',
    always: true,
  })
  // Somebody else may have signed in before the answer came, and of nobody it tells nothing.
  if (!reply || !id || id !== user.id) return
  rights.specialStreet.set(String(reply.rows ?? ''))
  return { specialStreet: user.inSpecialStreet }
}
