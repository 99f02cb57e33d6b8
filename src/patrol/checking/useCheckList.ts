// A check list: its items, and what each answer does.
import { computed, onScopeDispose, ref, shallowRef, toRaw, type ShallowRef } from 'vue'
import { ask, inDoubt, refusalOf, type AskOptions, type Outcome } from '@/common/asking/ask'
import { reach } from '@/common/asking/inTime'
import { listIn } from '@/common/asking/listIn'
import { newSince } from '@/common/asking/newSince'
import { sendOnce, type Sending } from '@/common/asking/sendOnce'
import { waitFor } from '@/common/asking/waitFor'
import { confirm, notice, say } from '@/common/showing/notices'
import { afterLateSaves } from '@/common/showing/recorded'
import type { Id } from '@/common/store'
import type { Answer, CheckItem, PatrolObject, PatrolTeam } from '../keys'
import { recordHazard } from '../open/ending'
import { deliveryFor, hazardsEnded, type Delivery } from './delivery'
import { keepItems, keptItems } from './offlineEquipment'
import { isAdded, useAddedItems } from './useAddedItems'

/** A check list as it is stored. */
export interface StoredCheckList {
  /** `whether` 1: the questions ask for what is wrong, so that 是 means a hazard. */
  config?: { whether?: number }
  CheckInFo?: CheckItem[] | null
}

interface Options {
  /** Kinds of added items whose text can be changed. */
  editable?: number[]
  /** A screen that keeps the team itself hands it to the screens after it. */
  team?: () => PatrolTeam | undefined
  /** Runs whenever there is something to keep. */
  kept?: () => void
  /** The inspection stands already: it is changed with a network only, also on equipment. */
  stored?: boolean
  /** It was finished before: its hazards go with the edit, which can still be given up. */
  reopened?: boolean
}

export type CheckList = ReturnType<typeof useCheckList>

const answerOf = (isok: unknown) =>
  ([0, 1, 4] as const).find((answer) => String(answer) === String(isok)) ?? ''

export function useCheckList(
  object: PatrolObject | undefined,
  { editable = [3], team, kept, stored = false, reopened = false }: Options = {},
) {
  const equipment = object?.b_type === 'sssb'
  const type = object?.s_type ?? ''
  /** Equipment is patrolled without a network too. */
  const anywhere = equipment && !stored
  /** Covers the screen; the answer is 'unreached' only where the patrol goes on without the backend. */
  const attempt = <Result>(work: (broken: AskOptions['broken']) => Promise<Result>) =>
    waitFor<Result | 'unreached'>(anywhere ? reach(work) : work('notice'))

  const items = ref<CheckItem[]>([])
  /** Refused: the backend may not know the inspection any more. */
  const state = ref<'new' | 'ready' | 'failed' | 'refused'>('new')
  const reversed = ref(false)
  /** Items ticked as not applicable, while several are chosen. */
  const ticked = ref<Set<number>>()
  /** There as soon as there are items. */
  const delivery = shallowRef() as ShallowRef<Delivery>

  const { add, remove, storeNames, ...added } = useAddedItems(items, delivery, editable)
  const adding: Sending = {}

  const connected = ref(navigator.onLine)
  function connect() {
    connected.value = navigator.onLine
    if (connected.value) void delivery.value?.retry()
  }
  const network = ['online', 'offline']
  network.forEach((event) => addEventListener(event, connect))
  onScopeDispose(() => network.forEach((event) => removeEventListener(event, connect)))

  /** Without a network, or a record to add them to, hazards of equipment are only noted. */
  const offline = computed(() => anywhere && !(delivery.value?.inspection && connected.value))

  // --- Loading ---

  function deliver(inspection: Id) {
    delivery.value = deliveryFor(inspection)
    delivery.value.kept = kept
  }

  /** Shows the items of an inspection; 0 stands for equipment that is patrolled without a network. */
  async function open(inspection: Id) {
    if (!inspection) return showKept(0)
    deliver(inspection)
    void delivery.value.retry()
    const loaded = await attempt(load)
    if (loaded === 'unreached') return showKept(inspection)
    if (loaded || state.value === 'refused') return
    const { shown } = delivery.value
    if (!shown) return void (state.value = 'failed')
    reversed.value = shown.reversed
    show(shown.items)
  }

  /** Loads the items again behind those on the screen. */
  async function reload() {
    if (delivery.value.names.size) await storeNames({ wait: false })
    return load(anywhere ? 'silent' : 'notice')
  }
  // A hazard answers its item, also when the user had gone back before it was stored.
  afterLateSaves(() => state.value === 'ready' && reload())

  const askItems = (options: AskOptions) =>
    ask<StoredCheckList | null>('/Xx/selectCheckInFo', {
      query: { patrolTroubleshootId: delivery.value.inspection },
      ok: 0,
      wait: false,
      ...options,
    })

  async function load(broken: AskOptions['broken']) {
    const { inspection, answers, names } = delivery.value
    delivery.value.newer = new Map([...answers.values()].map(({ item, answer }) => [item, answer]))
    const reply = await askItems({
      latest: 'check list',
      broken,
      other(reply) {
        void notice(refusalOf(reply))
        if (state.value !== 'ready') state.value = 'refused'
      },
    })
    if (!reply?.rows || inspection !== delivery.value.inspection) return false
    const { config, CheckInFo } = reply.rows
    const told = Array.isArray(CheckInFo)
    // A backend without items may leave the list out, but those that are known don't go without a word.
    if (!told && (delivery.value.shown?.items.length || answers.size || names.size)) return false
    const rows = listIn(CheckInFo)
    reversed.value = config?.whether === 1
    if (anywhere && told) keepItems(type, inspection, rows)
    show(rows)
    return true
  }

  function show(rows: CheckItem[]) {
    const { answers, names, newer, forget } = delivery.value
    const known = new Set(rows.map(({ id }) => id))
    forget([...answers.keys(), ...names.keys()].filter((id) => !known.has(id)))
    items.value = rows.map((row) => ({
      ...row,
      name: names.get(row.id) ?? row.name,
      isok: newer.get(row.id) ?? answers.get(row.id)?.answer ?? answerOf(row.isok),
    }))
    state.value = 'ready'
    delivery.value.shown = { items: items.value, reversed: reversed.value }
  }

  /** The items that equipment of this type had last; their answers only if they are of this patrol. */
  function showKept(inspection: Id) {
    const last = keptItems(type, inspection)
    deliver(last?.mine ? inspection : 0)
    if (last)
      return show(last.mine ? last.items : last.items.map((item) => ({ ...item, isok: '' })))
    state.value = 'failed'
    void notice('没有网络，也没有该类设施设备的离线检查项')
  }

  // --- Answers ---

  function give(given: CheckItem[], answer: (item: CheckItem) => Answer, clearing = false) {
    const { cleared, noted, newer } = delivery.value
    if (clearing && reopened) given.forEach(({ id, isok }) => isok === 1 && cleared.add(id))
    const answers = given.map((item) => {
      const clears = clearing && !reopened && !noted.delete(item.id)
      const hazard = clears && item.isok === 1
      item.isok = answer(item)
      newer.set(item.id, item.isok)
      return { item: item.id, answer: item.isok, clears, hazard }
    })
    if (anywhere) keepItems(type, delivery.value.inspection, items.value)
    return delivery.value.send(answers)
  }

  /** Without a network the hazard of equipment is written down later, or never. */
  function noteHazard(item: CheckItem) {
    if (item.isok !== 1) delivery.value.noted.add(item.id)
    return give([item], () => 1)
  }

  /** A tap on one of the two words. */
  async function answer(item: CheckItem, given: 0 | 1) {
    if (given === 1) return offline.value ? noteHazard(item) : openHazard(item)
    if (item.isok !== 1 || offline.value) return give([item], () => 0, item.isok === 1)
    const message = `是否清空第${items.value.indexOf(item) + 1}条已填写内容？`
    if (!(await confirm({ message, yes: '是', no: '否' }))) return
    const reply = await give([item], () => 0, true)
    // A hazard that could not be deleted answers its item again.
    if (!reply || item.isok === 1) return
    const done = stored ? '删除成功' : reply.rows
    if (done) void say(String(done))
  }

  /** The screen of the hazard answers the item, once the hazard is recorded there. */
  async function openHazard(item: CheckItem) {
    const empty = stored ? '查询错误' : '更新错误'
    // Without a network the texts can wait, and so can the hazard once it is written down.
    const done = await waitFor(reach((broken) => storeNames({ wait: false, broken, empty })))
    if (done === 'unreached' && anywhere) await noteHazard(item)
    else if (done) await waitFor(leaveFor(item))
  }
  async function leaveFor(item: CheckItem) {
    const { inspection, settled, forget } = delivery.value
    await settled(item.id)
    forget([item.id])
    await recordHazard(toRaw(item), { inspection, team: team?.() })
  }

  /** Waits for hazards that are being saved; answers whether the patrol can end with them. */
  async function hazardsStand() {
    const stand = await waitFor(hazardsEnded(delivery.value.inspection))
    if (!stand) void notice('隐患正在提交，请稍后再试')
    // Its user knows why one was not accepted, and may want to send it again.
    return !!stand?.every(Boolean)
  }

  const opposite = ({ isok }: CheckItem) => (isok === 4 ? 0 : 4)

  /** Marks an item as not applicable, or takes that back. */
  async function skip(item: CheckItem) {
    const done = isAdded(item) ? remove([item]) : give([item], opposite, true)
    if (await done) await reload()
  }

  function tick({ id }: CheckItem) {
    if (!ticked.value?.delete(id)) ticked.value?.add(id)
  }
  const tickSeveral = () =>
    (ticked.value = new Set(items.value.flatMap(({ id, isok }) => (isok === 4 ? id : []))))

  async function skipTicked() {
    const chosen = ticked.value!
    ticked.value = undefined
    const gone = items.value.filter((item) => isAdded(item) && chosen.has(item.id))
    if (gone.length && !(await remove(gone))) {
      ticked.value = chosen
      return
    }
    const changed = items.value.filter(
      (item) => !isAdded(item) && chosen.has(item.id) !== (item.isok === 4),
    )
    if (await give(changed, opposite, true)) await reload()
  }

  return {
    ...added,
    remove,
    items,
    state,
    reversed,
    ticked,
    delivery,
    equipment,
    answered: computed(() => items.value.filter(({ isok }) => isok !== '').length),
    hazards: computed(() => items.value.some(({ isok }) => isok === 1)),
    offline,
    open,
    answer,
    skip,
    tick,
    tickSeveral,
    skipTicked,
    hazardsStand,

    /** The backend knows less than the list shows, or it has changed. */
    refused(reply: Outcome) {
      void notice(refusalOf(reply))
      void reload()
    },

    /** Answers whether the item is on the list now. */
    async add(text: string) {
      const before = items.value.length
      const reply = await sendOnce(adding, text, () => add(text), {
        known: () => items.value.map(({ id }) => id),
        async arrived(sent, known) {
          const found = await askItems(inDoubt)
          const since = found && newSince(known, listIn(found.rows?.CheckInFo), ({ id }) => id)
          return since && (since.some(({ name }) => name === sent) ? found : false)
        },
      })
      if (!reply) return false
      if (!(await reload()) || items.value.length > before) return true
      void notice(refusalOf(reply))
      return false
    },

    /**
     * Brings everything that was answered and typed to the backend. Nothing answered means that it
     * refused; 'unreached' that something is still here.
     */
    async store(): Promise<'stored' | 'unreached' | undefined> {
      const { names, finish } = delivery.value
      if (!(await hazardsStand())) return
      const named = !names.size || (await attempt((broken) => storeNames({ wait: false, broken })))
      if (named !== true) return named || undefined
      const arrived = await attempt(finish)
      if (arrived !== 'refused') return arrived
      // An item may be gone.
      void reload()
    },
  }
}
