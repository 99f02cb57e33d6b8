// Ways to the place pickers, and back to the forms that open them.
import { open, type Entry } from '@/common/moving/navigation'
import type { Id } from '@/common/store'
import * as keys from '../records/keys'
import type { PickedPlace } from '../records/keys'

/** The picker within the form of an ordinary patrol; the voice recorded so far waits for it. */
export function pickPlace(
  place: PickedPlace | undefined,
  voice: { dataUrl?: string; dataUrlTime?: string },
) {
  keys.recordedVoice.set(voice)
  const jwd = place ? `${place.jd},${place.wd}` : ''
  keys.placeStart.set({ address: place?.address ?? '', jwd })
  return open('/ordinary_inspection/MapPosS')
}

/** Whose form it is: its route, and the record that it changes. */
interface FormOwner {
  route: string
  record?: Id | null
}

/** The picker for the position of an archived object. The form is built anew after it, so it is parked. */
export function pickPosition(owner: FormOwner, form: object, jwd: string) {
  keys.parkedForm.set({ ...form, ...owner })
  keys.pickedPlace.drop()
  // Without an address the picker ignores the position; any text will do.
  keys.placeStart.set({ address: '111', jwd })
  return open('/MapPos')
}

/** The parked form and the picked place, for the same form coming back; for any other they are gone. */
export function takeParkedForm<Form extends object>(
  { route, record }: FormOwner,
  { from }: Pick<Entry, 'from'>,
): { form: Form; place?: PickedPlace } | undefined {
  const parked = keys.parkedForm.take()
  const place = keys.pickedPlace.take()
  const same = parked?.route === route && String(parked.record ?? '') === String(record ?? '')
  return from === '/MapPos' && same ? { form: parked as Form, place } : undefined
}

/** A position on the map, to look at. */
export function showPosition(jwd: string, address: string) {
  keys.shownPlace.set({ jwd, address })
  return open('/ShowMapPos')
}
