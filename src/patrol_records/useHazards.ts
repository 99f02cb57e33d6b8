// Settles the hazards of an inspection: each choice shows at once, goes out after the one before it,
// and is sent again until it has arrived.
import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { ask, type AskOptions } from '@/common/asking/ask'
import { notice } from '@/common/showing/notices'
import { receiverText, type Receiver } from '@/common/words/tokens'
import { choiceFields, type HazardChoice, type Hazard } from './hazards'

interface Inspection {
  /** Name of its object. */
  xcdx: string
  xctime: string
  person: string
  dangerPointVos: Hazard[] | null
}

/** Where there is none, a reply may leave out a list. */
const hazardsIn = ({ dangerPointVos }: Inspection): Hazard[] =>
  (dangerPointVos ?? []).map((one) => ({ ...one, yhPeopleList: one.yhPeopleList ?? [] }))

/** What was chosen for a hazard since the list was loaded. */
interface Change {
  now: Partial<Hazard>
  /** What the backend doesn't know yet, in the order in which it is told. */
  unsent: HazardChoice[]
  refused?: boolean
}

/** Whether the backend has what was chosen. */
const same = (stored: Hazard, now: Partial<Hazard>, choice: HazardChoice) =>
  choice === 'yhPeopleList'
    ? receiverText(stored[choice]) === receiverText(now[choice]!)
    : stored[choice] === now[choice]

/** The last request, also of an earlier visit: arriving late, it would wipe what was chosen since. */
let onItsWay: Promise<unknown> | undefined

export function useHazards(patrolTroubleshoot: number | undefined) {
  const inspection = shallowRef<Inspection>()
  const stored = shallowRef<Hazard[]>([])
  /** By the id of the hazard. */
  const changes = ref<Record<number, Change>>({})
  const sending = ref(false)
  let left = false

  const hazards = computed(() =>
    stored.value.map((hazard): Hazard => {
      const change = changes.value[hazard.id]
      // The others stay the same object, so that a choice draws one card and not all.
      return change ? { ...hazard, ...change.now } : hazard
    }),
  )
  const open = () => Object.values(changes.value).filter(({ unsent }) => unsent.length)

  async function load(options: AskOptions = {}) {
    const reply = await ask<Inspection>('/partroInspection/dangerList', {
      query: { patrolTroubleshoot },
      latest: 'hazards',
      ...options,
    })
    if (!reply?.rows) return
    inspection.value = reply.rows
    stored.value = hazardsIn(reply.rows)
    // What the backend knows by now needs no telling.
    for (const id of Object.keys(changes.value).map(Number)) {
      const known = stored.value.find((one) => one.id === id)
      const { now, unsent } = changes.value[id]!
      if (!known || unsent.every((choice) => same(known, now, choice))) delete changes.value[id]
    }
  }

  // --- Sending ---

  /** Sends the next choice for a hazard; tells whether there was a reply. */
  async function send(hazard: Hazard) {
    const [choice] = changes.value[hazard.id]!.unsent as [HazardChoice]
    const chosen = hazard[choice]
    let reached = true
    const request = ask('/partroInspection/saveDangerType', {
      query: { patrolTroubleshoot, ...choiceFields(hazard, choice) },
      wait: false,
      always: true,
      other: '修改失败！',
      broken({ message }) {
        reached = false
        void notice(message)
      },
    })
    onItsWay = Promise.allSettled([request])
    const reply = await request
    const change = changes.value[hazard.id]
    // Something else may have been chosen meanwhile.
    if (!reached || change?.now[choice] !== chosen) return reached
    if (reply) change.unsent = change.unsent.filter((one) => one !== choice)
    else change.refused = true
    return true
  }

  const next = () =>
    !left &&
    hazards.value.find(({ id }) => {
      const { unsent = [], refused } = changes.value[id] ?? {}
      return unsent.length && !refused
    })

  async function sendAll() {
    sending.value = true
    await onItsWay
    do {
      for (let hazard = next(); hazard; hazard = next()) if (!(await send(hazard))) return
      await load({ wait: false, broken: 'silent' })
    } while (next())
  }

  let running: Promise<void> | undefined
  const deliver = () =>
    (running ??= sendAll().finally(() => {
      running = undefined
      sending.value = false
    }))

  /** Sends again what did not arrive; tells whether the backend knows every choice now. */
  async function store() {
    await running
    for (const change of open()) change.refused = false
    if (open().length) await deliver()
    return !open().length
  }

  const online = () => void store()
  addEventListener('online', online)
  onScopeDispose(() => {
    // The draft holds what the next visit sends.
    left = true
    removeEventListener('online', online)
  })

  // --- Choosing ---

  function choose({ id }: Hazard, choice: HazardChoice, now: Partial<Hazard>) {
    const { now: before, unsent = [] } = changes.value[id] ?? {}
    const others = unsent.filter((one) => one !== choice)
    changes.value[id] = { now: { ...before, ...now }, unsent: [...others, choice] }
    void deliver()
  }

  return {
    inspection,
    hazards,
    changes,
    /** How many hazards hold a choice that has to be sent again. */
    unsent: computed(() => open().filter(({ refused }) => refused || !sending.value).length),
    load,
    store,

    /** What is done about a hazard; it begins anew with that. */
    settle(hazard: Hazard, yhlbId: number, yhlb: string) {
      delete changes.value[hazard.id]
      choose(hazard, 'yhlbId', { yhlbId, yhlb, time: '', yhPeopleList: [], rectificaContent: null })
    },
    setDeadline: (hazard: Hazard, time: string) => choose(hazard, 'time', { time }),
    setReceivers: (hazard: Hazard, yhPeopleList: Receiver[]) =>
      choose(hazard, 'yhPeopleList', { yhPeopleList }),
  }
}
