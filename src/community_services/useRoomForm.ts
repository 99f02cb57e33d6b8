// The form of a room's owners: loaded, handed to its screens for photos and back, sent for audit.
//
// Numbers and photos of papers stand in this form and in what it sends; the keys by which the screens for photos
// know them end with it.
import { computed, ref, shallowRef, watch } from 'vue'
import { inDoubt } from '@/common/asking/ask'
import { submit } from '@/common/asking/submit'
import { sendOnce } from '@/common/asking/sendOnce'
import { sharedDraft, triesOf } from '@/common/asking/useDraft'
import { useSave } from '@/common/asking/useSave'
import { useCheck } from '@/common/choosing/useCheck'
import { back, useEntry, useHere } from '@/common/moving/navigation'
import { useLeaveQuestion } from '@/common/moving/useLeaveQuestion'
import { endLeftUploads } from '@/common/recording/uploads'
import { notice, say } from '@/common/showing/notices'
import { drop } from '@/common/store'
import { user } from '@/common/user'
import {
  askLevel,
  askSent,
  pathsOf,
  photosAt,
  readOwner,
  writeOwner,
  type RoomRecord,
} from './households'
import { household, roomForm } from './keys'
import {
  beginRoom,
  draftOfRoom,
  faultsOfRoom,
  resumeRoom,
  writeRoom,
  type RoomDraft,
  type RoomForm,
  type RoomSubmission,
} from './roomForm'

type Floor = NonNullable<ReturnType<typeof household.floor.get>>

const photoScreens = ['/rhmk_yzsf', '/rhmk_cqz']

/**
 * Whether a room waits with exactly this already: only the answer to an earlier try was lost. With other photos
 * nobody can tell, since they are taken anew when the phone has died.
 */
async function isInAudit(
  json: RoomSubmission,
  about: Parameters<typeof writeRoom>[1],
  { xqid: xqId, unit, floor }: Floor,
) {
  const rows = await askLevel(4, { xqId, unit, floor, phone: user.phone }, inDoubt)
  const { isCommit, poId } = rows?.find(({ id }) => id === about.room) ?? {}
  if (!rows || isCommit !== 2 || !poId) return rows && false
  const reply = await askSent(poId, inDoubt)
  const stored = reply && writeRoom(beginRoom(reply.rows ?? {}, true), about)
  const told = (one?: RoomSubmission) => JSON.stringify({ ...one, area: String(one?.area) })
  return told(stored) === told(json) || undefined
}

export function useRoomForm() {
  const room = shallowRef<ReturnType<typeof household.room.get>>()
  const record = shallowRef<RoomRecord>()
  /** Nothing until it is known what is stored: who sends the form without it takes the owners out. */
  const form = ref<RoomForm>()
  /** The form as it was stored, as JSON. */
  const stored = ref('')
  const failed = ref(false)
  const changed = computed(() => !!form.value && JSON.stringify(form.value) !== stored.value)

  const draft = computed(() => sharedDraft<RoomDraft>(`household ${room.value?.id}`))
  /** The app has ended with papers that were entered here. */
  let incomplete = false

  // --- Arriving and leaving ---

  async function load(): Promise<[RoomRecord, sent: boolean] | undefined> {
    const { unit, floor, roomNumber, poId } = room.value!
    if (poId !== undefined) {
      const reply = await askSent(poId)
      return reply && [reply.rows ?? {}, true]
    }
    const xqId = household.floor.get()?.xqid
    const rows = await askLevel(5, { xqId, unit, floor, roomNumber })
    return rows && [rows[0] ?? {}, false]
  }

  /** What was asked for last; an answer before it changes nothing any more. */
  let wanted: symbol
  async function begin() {
    const mine = (wanted = Symbol())
    form.value = record.value = undefined
    failed.value = false
    room.value = household.room.get()
    if (!room.value) return
    const loaded = await load()
    if (mine !== wanted) return
    failed.value = !loaded
    if (!loaded) return
    const begun = beginRoom(...loaded)
    const written = draft.value.get()
    const resumed = written && resumeRoom(begun, written)
    /** Only the page was ended, not the app: the keys still have everything. */
    const handed = roomForm.owners.get() && handedBack()
    incomplete = !!resumed?.incomplete
    record.value = loaded[0]
    stored.value = JSON.stringify(begun)
    form.value = { ...(resumed?.form ?? begun), ...handed }
    if (handed || !resumed) return
    void notice('已恢复上次未保存的内容')
    if (incomplete) void notice('请重新填写证件号并添加证件照片')
  }

  /** What the screens for photos have left. */
  const handedBack = () => ({
    owners: (roomForm.owners.get() ?? []).map(readOwner),
    certificate: photosAt(roomForm.certificate.get()),
    certificateNumber: roomForm.certificateNumber.get() ?? '',
    photographed: roomForm.certificateState.get() === 2,
  })

  const here = useHere()
  watch(
    form,
    (now) => {
      // What comes back from a screen for photos is newer.
      if (!now || !here.value) return
      roomForm.owners.set(now.owners.map(writeOwner))
      roomForm.certificate.set(pathsOf(now.certificate))
      roomForm.certificateNumber.set(now.certificateNumber)
      roomForm.certificateState.set(now.photographed ? 2 : 0)
      const written = changed.value && draftOfRoom(now, JSON.parse(stored.value), incomplete)
      draft.value.set(written || undefined)
    },
    { deep: true, flush: 'sync' },
  )

  useEntry({
    enter({ returning }) {
      if (!returning || !form.value) return begin()
      Object.assign(form.value, handedBack())
      if (accepted === room.value) leaveSaved()
    },
    leave({ to }) {
      if (photoScreens.includes(to)) return
      // What is on its way may be refused.
      if (!underWay.value) draft.value.set(undefined)
      form.value = record.value = undefined
      drop(...Object.values(roomForm))
      endLeftUploads()
    },
  })

  // --- Saving ---

  const check = useCheck(() => (form.value ? faultsOfRoom(form.value) : []), say)

  const { save, saving, underWay } = useSave(sendRoom, leaveSaved, check.passes)

  /** It was opened again while it was being sent: whoever writes there, or takes photos, would send it a second time. */
  let accepted: typeof room.value

  async function sendRoom() {
    const mine = draft.value
    const opened = room.value!
    const { id, xgid: returned } = opened
    // Whoever opens the form has made sure of it.
    const about = { room: id!, returned, user: user.id }
    const json = writeRoom(form.value!, about)
    // By the time that the answer got lost, another floor may be open.
    const floor = household.floor.get()!
    const send = () => submit('/vote/initiateAuditCertifica', { json })
    const arrived = () => isInAudit(json, about, floor)
    // The mark lasts, so it holds nothing of the papers.
    if (!(await sendOnce(triesOf(`household ${id}`), null, send, { arrived }))) return
    mine.set(undefined)
    if (room.value !== opened && room.value?.id === id) {
      accepted = room.value
      if (here.value) leaveSaved()
    }
    return true
  }

  function leaveSaved() {
    void notice('该房屋信息认证成功')
    // Nothing is left to lose.
    stored.value = JSON.stringify(form.value)
    back()
  }

  useLeaveQuestion({ asks: () => changed.value && !underWay.value, leave: () => back() })

  return { room, record, form, failed, begin, check, save, saving }
}
