// A check list: its items, and what each answer does.
import { computed, onScopeDispose, ref, shallowRef, toRaw, type ShallowRef } from 'vue'
import { accepted, ask, type AskOptions, type Fields } from '@/common/ask'
import { currentVisit } from '@/common/navigation'
import { confirm, notice, say, wait } from '@/common/notices'
import { deletionText } from '@/common/tokens'
import { recordHazard } from '@/patrol_records/open'
import { deliveryFor, type Delivery } from './delivery'
import type { Answer, CheckItem, PatrolObject, PatrolTeam } from './keys'
import { keepItems, keptItems } from './offlineEquipment'

interface Loaded {
  /** `whether` 1: the questions ask for what is wrong, so that 是 means a hazard. */
  config?: { whether?: number }
  CheckInFo?: CheckItem[]
}

interface Options {
  /** Kinds of added items whose text can be changed. */
  editable?: number[]
  /** A screen that keeps the team itself hands it to the screens after it. */
  team?: () => PatrolTeam
}

export type CheckList = ReturnType<typeof useCheckList>

/** Added by an inspector: such an item is deleted where another one is not applicable. */
export const isAdded = ({ standardId }: CheckItem) => standardId === 2 || standardId === 3

const answerOf = (isok: unknown) =>
  ([0, 1, 4] as const).find((answer) => String(answer) === String(isok)) ?? ''

export function useCheckList(
  object: PatrolObject | undefined,
  { editable = [3], team }: Options = {},
) {
  const equipment = object?.b_type === 'sssb'
  const type = Number(object?.s_type)

  const items = ref<CheckItem[]>([])
  const state = ref<'new' | 'ready' | 'failed'>('new')
  const reversed = ref(false)
  /** Items ticked as not applicable, while several are chosen. */
  const ticked = ref<Set<number>>()
  /** There as soon as there are items. */
  const delivery = shallowRef() as ShallowRef<Delivery>
  /** Given since the last load began: its reply may not know them. */
  let newer = new Map<number, Answer>()

  /** Without a network, or a record to add them to, hazards of equipment are only noted. */
  const offline = () => equipment && !(delivery.value.inspection && navigator.onLine)

  const online = () => void delivery.value?.retry()
  addEventListener('online', online)
  onScopeDispose(() => removeEventListener('online', online))

  // --- Loading ---

  /** Shows the items of an inspection; 0 stands for equipment that is patrolled without a network. */
  async function open(inspection: number) {
    if (!inspection) return showKept(0)
    delivery.value = deliveryFor(inspection)
    delivery.value.refused = () => void load(false)
    void delivery.value.retry()
    await load()
  }

  async function load(wait = true) {
    const { inspection, answers, names } = delivery.value
    if (names.size && items.value.length) await storeNames({ wait })
    newer = new Map([...answers.values()].map(({ item, answer }) => [item, answer]))
    const reply = await ask<Loaded>('/Xx/selectCheckInFo', {
      query: { patrolTroubleshootId: inspection },
      ok: 0,
      wait,
      latest: 'check list',
      broken: equipment ? () => showKept(inspection) : 'notice',
    })
    if (!reply) {
      if (state.value === 'new') state.value = 'failed'
      return
    }
    const { config, CheckInFo = [] } = reply.rows
    reversed.value = Number(config?.whether) === 1
    if (equipment) keepItems(type, inspection, CheckInFo)
    show(CheckInFo)
  }

  function show(rows: CheckItem[]) {
    const { answers, names } = delivery.value
    items.value = rows.map((row) => ({
      ...row,
      name: names.get(row.id) ?? row.name,
      isok: newer.get(row.id) ?? answers.get(row.id)?.answer ?? answerOf(row.isok),
    }))
    state.value = 'ready'
  }

  function showKept(inspection: number) {
    // What is on the screen is newer.
    if (items.value.length) return
    const kept = keptItems(type, inspection)
    delivery.value = deliveryFor(kept?.mine ? inspection : 0)
    if (kept) show(kept.mine ? kept.items : kept.items.map((item) => ({ ...item, isok: '' })))
    else state.value = 'failed'
  }

  // --- Answers ---

  function give(given: CheckItem[], answer: (item: CheckItem) => Answer, clears = false) {
    return delivery.value.send(
      given.map((item) => {
        item.isok = answer(item)
        newer.set(item.id, item.isok)
        return { item: item.id, answer: item.isok, clears }
      }),
    )
  }

  /** A tap on one of the two words. */
  async function answer(item: CheckItem, given: 0 | 1) {
    if (given === 1) return offline() ? give([item], () => 1) : openHazard(item)
    if (item.isok !== 1 || offline()) return give([item], () => 0)
    const message = `是否清空第${items.value.indexOf(item) + 1}条已填写内容？`
    if (!(await confirm({ message, yes: '是', no: '否' }))) return
    const reply = await give([item], () => 0, true)
    if (reply?.rows) void say(String(reply.rows))
  }

  /** The screen of the hazard answers the item, once the hazard is recorded there. */
  async function openHazard(item: CheckItem) {
    const done = wait()
    const broken = equipment ? () => void give([item], () => 1) : 'notice'
    if (await storeNames({ broken })) {
      await delivery.value.forget(item.id)
      const { inspection } = delivery.value
      await recordHazard(toRaw(item), { inspection, team: team?.() })
    }
    done()
  }

  function tick({ id }: CheckItem) {
    if (!ticked.value?.delete(id)) ticked.value?.add(id)
  }
  const tickSeveral = () =>
    (ticked.value = new Set(items.value.flatMap(({ id, isok }) => (isok === 4 ? id : []))))

  const opposite = ({ isok }: CheckItem) => (isok === 4 ? 0 : 4)

  /** Marks an item as not applicable, or takes that back. */
  async function skip(item: CheckItem) {
    const done = isAdded(item) ? remove([item]) : give([item], opposite, true)
    if (await done) await load(false)
  }

  async function skipTicked() {
    const chosen = ticked.value!
    ticked.value = undefined
    const added = items.value.filter((item) => isAdded(item) && chosen.has(item.id))
    if (added.length && !(await remove(added))) {
      ticked.value = chosen
      return
    }
    const changed = items.value.filter(
      (item) => !isAdded(item) && chosen.has(item.id) !== (item.isok === 4),
    )
    if (await give(changed, opposite, true)) await load(false)
  }

  // --- Items that inspectors add ---

  /** Asks a route that names no success code. */
  async function tell(path: string, query: Fields) {
    const reply = await ask(path, { query, ok: 'any' })
    if (!reply || accepted(reply)) return reply
    void notice(reply.msg || '操作失败，请重试')
  }

  const remove = (added: CheckItem[]) =>
    tell('/Xx/updateSearchInformationByDel', {
      patrolCheckTheDictionaryVo: deletionText(added.map(({ id }) => id)),
    })

  /** The last added item travels with other requests, which store its text. */
  function lastAdded() {
    const last = items.value
      .filter(({ standardId, isok }) => editable.includes(standardId) && isok !== 4)
      .at(-1)
    return { lastId: last?.id ?? 0, lastInfo: last?.name ?? '' }
  }

  async function add(info: string) {
    const patrolTroubleshootId = delivery.value.inspection
    const query = { ...lastAdded(), info, patrolTroubleshootId }
    const reply = await tell('/Xx/insertPatrolTroubleshootInfo', query)
    if (reply) await load()
    return !!reply
  }

  function rename(item: CheckItem, name: string) {
    item.name = name
    delivery.value.names.set(item.id, name)
    delivery.value.keep()
  }

  /** Stores the texts of all added items. */
  async function storeNames(options?: AskOptions) {
    const { names, keep } = delivery.value
    const sent = [...names]
    const added = items.value.filter(isAdded)
    const reply = await ask('/Xx/updateNameById', {
      form: {
        id: added.map(({ id }) => id).join(),
        // Commas separate the texts on their way.
        name: added.map(({ name }) => name.replaceAll(',', '，')).join(),
      },
      empty: '更新错误',
      ...options,
    })
    if (!reply) return false
    for (const [id, name] of sent) if (names.get(id) === name) names.delete(id)
    keep()
    return true
  }

  /** Everything that was answered and typed has reached the backend; else the user has been told. */
  async function stored() {
    const visit = currentVisit()
    const { names, finish } = delivery.value
    if (names.size && !(await storeNames())) return false
    const done = wait()
    return (await finish().finally(done)) && visit === currentVisit()
  }

  return {
    items,
    state,
    reversed,
    ticked,
    delivery,
    equipment,
    answered: computed(() => items.value.filter(({ isok }) => isok !== '').length),
    hazards: computed(() => items.value.some(({ isok }) => isok === 1)),
    isEditable: ({ standardId }: CheckItem) => editable.includes(standardId),
    offline,
    open,
    load,
    answer,
    tick,
    tickSeveral,
    skip,
    skipTicked,
    add,
    rename,
    lastAdded,
    stored,
  }
}
