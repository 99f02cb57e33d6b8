// Settles the hazards of an inspection: each choice shows at once, goes out after the one before it,
// and is sent again until it has arrived. What the backend refuses is taken back.
import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { ask, type AskOptions } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { notice } from '@/common/showing/notices'
import { readId, type Id } from '@/common/store'
import { receiverText, type Receiver } from '@/common/words/tokens'
import { choiceFields, type Choice, type Hazard } from './hazards'

/** An inspection whose hazards wait to be settled. */
export interface OpenHazards {
  /** Name of its object. */
  xcdx: string
  xctime: string
  person: string
  dangerPointVos: Hazard[] | null
}

const hazardsIn = ({ dangerPointVos }: OpenHazards): Hazard[] =>
  listIn(dangerPointVos).map((one) => ({ ...one, yhPeopleList: listIn(one.yhPeopleList) }))

/** What was chosen for a hazard since the list was loaded. */
interface Change {
  /** What the backend has taken; the list that is loaded next holds it. */
  taken?: Partial<Hazard>
  /** What it doesn't know yet, in the order in which it is told. */
  unsent: Choice[]
}

const merge = (hazard: Hazard, { taken, unsent }: Change): Hazard =>
  Object.assign({}, hazard, taken, ...unsent.map(({ now }) => now))

/** Whether a hazard is stored as it was chosen: only the reply was lost. */
const holds = (hazard: Hazard, { field, now }: Choice) =>
  field === 'yhPeopleList'
    ? receiverText(hazard[field]) === receiverText(now[field]!)
    : hazard[field] === now[field]

/** The last request, also of an earlier visit: arriving late, it would wipe what was chosen since. */
let onItsWay: Promise<unknown> | undefined

export function useHazards(patrolTroubleshoot: Id | undefined) {
  const inspection = shallowRef<OpenHazards>()
  const stored = shallowRef<Hazard[]>([])
  /** By the id of the hazard. */
  const changes = ref<Record<Id, Change>>({})
  const sending = ref(false)
  let left = false

  const hazards = computed(() =>
    stored.value.map((hazard) => {
      const change = changes.value[hazard.id]
      // The others stay the same object, so that a choice draws one card and not all.
      return change ? merge(hazard, change) : hazard
    }),
  )
  const open = () => Object.values(changes.value).filter(({ unsent }) => unsent.length)

  async function load(options: AskOptions = {}) {
    const reply = await ask<OpenHazards>('/partroInspection/dangerList', {
      query: { patrolTroubleshoot },
      latest: 'hazards',
      ...options,
    })
    if (!reply?.rows) return
    inspection.value = reply.rows
    stored.value = hazardsIn(reply.rows)
    for (const id of Object.keys(changes.value).map(readId)) {
      const known = stored.value.find((one) => one.id === id)
      const { unsent } = changes.value[id]!
      if (!known || unsent.every((choice) => holds(known, choice))) delete changes.value[id]
      else changes.value[id] = { unsent }
    }
  }

  // --- Sending ---

  /** Sends the next choice for a hazard; tells whether there was a reply. */
  async function send(hazard: Hazard) {
    const { taken, unsent } = changes.value[hazard.id]!
    const choice = unsent[0]!
    const chosen = merge(hazard, { taken, unsent: [choice] })
    let reached = true
    const request = ask('/partroInspection/saveDangerType', {
      query: { patrolTroubleshoot, ...choiceFields(chosen, choice.field) },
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
    if (!reached || !change?.unsent.includes(choice)) return reached
    change.unsent = change.unsent.filter((one) => one !== choice)
    if (reply) change.taken = { ...change.taken, ...choice.now }
    return true
  }

  const next = () => !left && stored.value.find(({ id }) => changes.value[id]?.unsent.length)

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

  function choose({ id, yhlbId, yhlb }: Hazard, field: Choice['field'], now: Partial<Hazard>) {
    const { taken, unsent = [] } = changes.value[id] ?? {}
    const others = unsent.filter((choice) => choice.field !== field)
    changes.value[id] = { taken, unsent: [...others, { field, now: { yhlbId, yhlb, ...now } }] }
    void deliver()
  }

  return {
    inspection,
    hazards,
    changes,
    /** How many hazards hold a choice that has to be sent again. */
    unsent: computed(() => (sending.value ? 0 : open().length)),
    load,
    store,

    /** What is done about a hazard; it begins anew with that. Answers the hazard as it is then. */
    settle(hazard: Hazard, yhlbId: number, yhlb: string): Hazard {
      const anew = { yhlbId, yhlb, time: '', yhPeopleList: [], rectificaContent: null }
      delete changes.value[hazard.id]
      choose(hazard, 'yhlbId', anew)
      return { ...hazard, ...anew }
    },
    setDeadline: (hazard: Hazard, time: string) => choose(hazard, 'time', { time }),
    setReceivers: (hazard: Hazard, yhPeopleList: Receiver[]) =>
      choose(hazard, 'yhPeopleList', { yhPeopleList }),
  }
}
