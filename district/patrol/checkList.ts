// The check list of an inspection: its items, their answers, and who took part.
import type { StoredCheckList } from '../../src/patrol/checking/useCheckList'
import type { Created, Scanned, ScannedObject } from '../../src/patrol/starting/replies'
import { answer, type Call, ok, ok0, type Operations, refuse } from '../http/operations'
import { categoryOf, type Archive } from '../world/archives'
import { checkListOf } from '../world/checkLists'
import type { Answer } from '../world/inspections'
import { drop } from '../world/lists'
import {
  archiveIn,
  clearItems,
  findItem,
  inspectionIn,
  isOwn,
  openItems,
  startInspection,
} from '../world/patrol'
import { patrolCounts } from '../world/records'
import { mayEdit } from '../world/rights'
import { readAnswers, readPeople, readTasks } from '../world/tokens'

/** The form of a new patrol names the inspection, and its item by the text: "灭火器完好,,,0". */
function answerByName(call: Call) {
  const [name, answer] = call.text('patrolCheckTheDictionaryVo').split(',,,')
  const inspection = inspectionIn(call, 'id')
  const item = inspection.items.find((one) => one.name === name)
  if (!item || answer !== '0') return refuse('检查项不存在或已删除')
  item.answer = 0
  return ok0()
}

/** Who took part, which tasks it serves: all that belongs to the inspection as a whole. */
function saveWhole(call: Call) {
  const { number, numbers, text } = call
  const inspection = inspectionIn(call)
  const { items } = inspection
  for (const item of items) {
    if (item.question && numbers('notInvolvedIds').includes(item.question)) item.answer = 4
    if (item.id === number('lastId') && isOwn(item)) item.name = text('lastInfo')
  }
  if (items.some(({ answer }) => answer === undefined)) throw refuse('隐患请选择完整')

  const tasks = readTasks(text('task'))
  inspection.people = readPeople(text('userInfoVos'), inspection.user)
  inspection.headCount = number('number') ?? 1
  // An edit that leaves the tasks alone sends none.
  if (tasks.length) inspection.tasks = tasks
  inspection.situation = number('situation')
  inspection.address = text('address') || inspection.address
  return ok0()
}

export default {
  /** The object whose plate was scanned; `isShow` 1 lets the user inspect it. */
  'Xx/selectPatrolTroubleshoot'(call) {
    const archive = archiveIn(call, 'plate')
    // Of some shops there is only this to say.
    if (archive.kind === 'jxmd' && archive.id % 20 === 19)
      return answer(-1)<string>('该门店由市级部门直接监管')
    const count = patrolCounts(call.world).get(archive.id) ?? 0
    const PatrolInfo = { ...archive.record, typeName: categoryOf(archive).name, count }
    return ok<Scanned<ScannedObject<Archive['record']>>>({
      PatrolInfo,
      isShow: Number(mayEdit(call.user)),
    })
  },

  /** Starts its inspection. */
  'Xx/insertPatrolTroubleshoot'(call) {
    const { id: object, kind } = archiveIn(call, 'plate')
    const start = { object, kind, name: '', address: '' }
    return ok0<Created>({
      patrolTroubleshootId: startInspection(call.world, call.editor, start).id,
    })
  },

  'Xx/selectCheckInFo'(call) {
    const inspection = inspectionIn(call, call.text('id') ? 'id' : undefined)
    const items = openItems(call.world, inspection)
    const { kind, category } = inspection
    return ok0<StoredCheckList>({
      config: { whether: kind ? checkListOf(kind, category).whether : 0 },
      CheckInFo: items.map(({ id, name, answer, standard, question }) => ({
        id,
        name,
        isok: answer ?? '',
        standardId: standard,
        patrolConfigId: question ?? 0,
      })),
    })
  },

  'Xx/updateSearchInformation'(call) {
    const { world, text } = call
    if (text('id')) return answerByName(call)
    const changes = readAnswers(text('patrolCheckTheDictionaryVo')).map(({ id, answer }) => {
      if (answer === undefined) throw refuse('检查项的答案无效')
      return { ...findItem(world, id), answer }
    })
    for (const { item, answer } of changes) item.answer = answer
    return ok0()
  },

  /** Deletes items that were added: "21,,,删除:22,,,删除". */
  'Xx/updateSearchInformationByDel'({ world, text }) {
    for (const token of text('patrolCheckTheDictionaryVo').split(':').filter(Boolean)) {
      const { inspection, item } = findItem(world, parseInt(token))
      if (!isOwn(item)) return refuse('只能删除自行添加的检查项')
      clearItems(world, [item.id])
      drop(inspection.items, (one) => one === item)
    }
    return ok0()
  },

  /** New texts of added items, both lists joined by commas. */
  'POST form Xx/updateNameById'({ world, text, numbers }) {
    const ids = numbers('id')
    const names = text('name').split(',')
    if (ids.length && ids.length !== names.length) return refuse('检查项名称有误，请重新填写')
    const items = ids.map((id) => findItem(world, id).item).filter(isOwn)
    items.forEach((item) => (item.name = names[ids.indexOf(item.id)]!))
    return ok()
  },

  /** Adds an item; `lastId` and `lastInfo` carry what was typed into the one before it. */
  'Xx/insertPatrolTroubleshootInfo'(call) {
    const { world, number, text } = call
    const { items } = inspectionIn(call)
    const name = text('info').trim()
    if (!name) return refuse('请说出检查项内容')
    const last = items.find((item) => item.id === number('lastId') && isOwn(item))
    if (last) last.name = text('lastInfo')
    items.push({ id: world.newId(), standard: 3, name })
    return ok0()
  },

  /** Numbers for the names that were typed: they have no account, and travel with the inspection. */
  'Xx/insertPersonnelLevel'({ world, text }) {
    const names = text('newUserInfoVos')
      .split(':')
      .filter((entry) => entry.split(',,,')[1]?.trim())
    return ok<number[]>(names.map(() => world.newId()))
  },

  'POST Xx/insertSearchInformation': saveWhole,
  /** A check list in place of that of a new patrol tells the expert services too. */
  'POST form Xx/insertSearchInformation'(call) {
    const experts = call.number('expertServices')
    if (experts === undefined) return refuse('专家服务次数不能为空')
    const answer = saveWhole(call)
    inspectionIn(call).experts = experts
    return answer
  },

  /** Puts back the answers that it is sent, and nothing else. Of an item that comes twice the first one counts. */
  'POST json Xx/restoreData'(call) {
    const { items } = inspectionIn(call, 'id')
    const { patrolTroubleshootInfoList: answers = [] } = call.json<{
      patrolTroubleshootInfoList: { id: number; isok: Answer | '' }[]
    }>()
    for (const { id, isok } of answers.reverse())
      for (const item of items) if (item.id === id) item.answer = isok === '' ? undefined : isok
    return ok0<string>('还原成功！')
  },
} satisfies Operations
