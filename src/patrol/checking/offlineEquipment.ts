// Equipment is patrolled without a network too: its check items are kept, its patrols wait in a queue.
import { ask, type Fields } from '@/common/asking/ask'
import { tellKept } from '@/common/asking/deliver'
import { reach } from '@/common/asking/inTime'
import { enqueue, replay } from '@/common/asking/outbox'
import { cover } from '@/common/asking/waitFor'
import { readId, saved, type Id } from '@/common/store'
import { user } from '@/common/user'
import { answerText } from '@/common/words/tokens'
import { noteInspected } from '@/equipment/keys'
import * as keys from '../keys'
import type { CheckItem, PatrolObject, Unsent } from '../keys'

// --- Check items, by the type of the equipment ---

const itemsOf = (type: Id) => saved.list<CheckItem>(`_doc/sbss_listjcx${type}.json`)
/** The inspections that the kept answers belong to. */
const owners = saved.json<Record<Id, Id>>('_doc/sbss_listjcx.json')

export function keepItems(type: Id, inspection: Id, items: CheckItem[]) {
  itemsOf(type).set(items)
  owners.set({ ...owners.get(), [type]: inspection })
}

/** The items last loaded; `mine` tells whether they are those of this inspection. */
export function keptItems(type: Id, inspection: Id) {
  const items = itemsOf(type).get()
  return items && { items, mine: inspection !== 0 && owners.get()?.[type] === inspection }
}

// --- Finished patrols ---

/** Indoor temperature and humidity, for equipment that records them. */
const climate = () =>
  keys.recordsClimate.get() === 1
    ? { temperature: keys.temperature.get() ?? '', humidity: keys.humidity.get() ?? '' }
    : {}

const endRequest = '/partroInspection/saveEquipment'

/**
 * Ends an inspection whose answers have arrived. Nothing answered means that the backend refused, and
 * that the user has been told why.
 */
export function endNow(inspection: Id) {
  const query = { ptId: inspection, ...climate() }
  const options = { query, wait: false, always: true }
  // Ended is ended, wherever the user is by then.
  return reach((broken) => ask(endRequest, { ...options, broken })).finally(cover())
}

function sendLater(...kept: Promise<boolean>[]) {
  void replay()
  noteInspected(keys.patrolObject.get()?.id)
  return tellKept(...kept)
}

/**
 * Ends later an inspection that the backend has, after the answers that it lacks. It may have ended
 * already, where only the reply was lost: an inspection has one end, however often it is told.
 */
export function endLater(inspection: Id, answers: Unsent['answers'] = []) {
  const { mc = '设施设备' } = keys.patrolObject.get() ?? {}
  const later = (path: string, query: Fields, what: string, more?: object) =>
    enqueue(keys.lateRequests, { inspection, path, query, ...more }, `${mc}的${what}`)
  const tell = (given: typeof answers, more?: object) => {
    const query = {
      patrolCheckTheDictionaryVo: answerText(given),
      patrolTroubleshootId: inspection,
    }
    return given.length ? [later('/Xx/updateSearchInformation', query, '检查结果', more)] : []
  }
  const cleared = answers.filter(({ hazard }) => hazard)
  const hazards = { patrol: inspection, id: cleared.map(({ item }) => item).join() }
  const path = '/partroInspection/deleteDangerDec'
  return sendLater(
    ...tell(answers.filter(({ hazard }) => !hazard)),
    ...(cleared.length ? [later(path, hazards, '隐患', { deletes: true })] : []),
    ...tell(cleared, { follows: true }),
    later(endRequest, { ptId: inspection, ...climate() }, '巡查'),
  )
}

/** Keeps a finished patrol until there is a network. */
export function queuePatrol({ id, s_type, mc }: PatrolObject, items: CheckItem[]) {
  const team = keys.patrolTeam.get()
  const patrol: keys.OfflinePatrol = {
    number: (team?.personnum ?? 0) + 1,
    task: '',
    id,
    userId: readId(user.id),
    typeId: s_type,
    yh: items.map(({ name, patrolConfigId, isok }) => ({
      name,
      patrolConfigId,
      isok: Number(isok === 1),
    })),
    userInfoVos: team && (team.commonPersonnel ?? []).join(':'),
    ...climate(),
  }
  return sendLater(enqueue(keys.offlinePatrols, patrol, mc && `${mc}的巡查`))
}
