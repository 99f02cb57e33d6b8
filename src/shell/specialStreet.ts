// Whether the user belongs to the street Quellis, whose users get menus and rules of their own.
import { ask } from '@/common/asking/ask'
import { edition } from '@/common/edition'
import { rights, user } from '@/common/user'

/** Asked at the start, when an edition is chosen, and whenever the home screen is entered. */
export async function askSpecialStreet() {
  if (!edition.number) return
  const { id } = user
  const reply = await ask<string>('/partroInspection/isQLXStreet', {
    query: { userId: id },
    ok: 'any',
    wait: false,
    always: true,
    empty: 'silent',
    broken: 'silent',
  })
  // Somebody else may have signed in before the answer came.
  if (reply && id === user.id) rights.specialStreet.set(reply.rows)
}
