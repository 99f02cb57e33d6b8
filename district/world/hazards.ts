// What replies say of a hazard, and what has to be settled before its inspection can end.
import type { World } from '../world'
import { questionOf } from './checkLists'
import { readStamp } from './clock'
import { evidenceFields } from './evidence'
import { dispositions, type Hazard, type Inspection } from './inspections'
import { isOnItsWay } from './transfers'

export const hazardCategories = [
  '消防安全',
  '用电安全',
  '燃气安全',
  '建筑施工',
  '特种设备',
  '危险化学品',
  '其他',
].map((value, place) => ({ code: place + 1, value }))

export const hazardsOf = (world: World, { id }: Inspection) =>
  world.hazards.filter(({ inspection }) => inspection === id)

const itemOf = ({ items }: Inspection, hazard: Hazard) => items.find(({ id }) => id === hazard.item)

/** Names of the options that were ticked at its check item. */
export const tickedIn = (inspection: Inspection, hazard: Hazard) =>
  (questionOf(itemOf(inspection, hazard)?.question)?.options ?? [])
    .filter(({ id }) => hazard.options.includes(id))
    .map(({ name }) => name)
    .join('、')

/** What a hazard is called everywhere: as somebody wrote it, else by what was ticked, else by its item. */
export const titleOf = (inspection: Inspection, hazard: Hazard) =>
  hazard.text || tickedIn(inspection, hazard) || (itemOf(inspection, hazard)?.name ?? '')

/**
 * `isRectifica`: 1 rectified, 3 by whoever it was handed to, 6 after control measures; 2 under control,
 * 4 open, 7 on its way to somebody else; -1 stands for "no hazard".
 */
export function rectificationOf(world: World, hazard: Hazard) {
  const { rectified, disposition } = hazard
  if (rectified) return disposition === 105 ? 3 : disposition === 102 ? 6 : 1
  return disposition === 102 ? 2 : isHandedOver(world, hazard) ? 7 : 4
}

/** `status`: 0 open, 3 on its way to somebody else, 1 closed, 6 after control measures. */
const statusOf = (world: World, hazard: Hazard) =>
  hazard.rectified ? (hazard.disposition === 102 ? 6 : 1) : isHandedOver(world, hazard) ? 3 : 0

/** By its inspector. What somebody hands over later keeps the state that it had. */
const isHandedOver = (world: World, hazard: Hazard) =>
  hazard.disposition === 105 && isOnItsWay(world, hazard)

/** The record of a hazard as the phone knows it. */
export const noweInfo = (world: World, hazard: Hazard) => ({
  ...evidenceFields(hazard),
  id: hazard.id,
  patrolTroubleshoot: hazard.inspection,
  patrolTroubleshootInfoId: hazard.item ?? 0,
  dangerCategory: hazard.category ?? null,
  selectOptionIds: hazard.options.join(','),
  yhlb: hazard.disposition ?? null,
  status: statusOf(world, hazard),
  isRectifica: rectificationOf(world, hazard),
  rectificationTime: hazard.deadline ? readStamp(`${hazard.deadline} 00:00`).getTime() : 0,
})

/** What was done about it on the spot; this record alone spells its media in another way. */
export function rectificationFields({ id, disposition, rectification }: Hazard) {
  if (disposition !== 101 || !rectification) return null
  const { imgurl: imgUrl, videourl: videoUrl, ...rest } = evidenceFields(rectification)
  return { ...rest, id, imgUrl, videoUrl }
}

/** One hazard of an inspection with its disposition. */
export function hazardPoint(world: World, { items }: Inspection, hazard: Hazard) {
  const { item, category, disposition, deadline, receivers } = hazard
  return {
    id: item ?? 0,
    name: items.find(({ id }) => id === item)?.name ?? '',
    dangerCategoryName: hazardCategories.find(({ code }) => code === category)?.value ?? null,
    yhlbId: disposition ?? null,
    yhlb: disposition ? dispositions[disposition] : '',
    time: deadline ?? '',
    yhPeopleList: receivers.map(({ unit, user }) => ({
      dwId: unit,
      dwName: world.unit(unit)?.jc ?? '',
      userId: user ?? null,
      userName: user ? world.nameOf(user) : '',
    })),
    noweInfo: noweInfo(world, hazard),
    rectificaContent: rectificationFields(hazard),
  }
}

/** What still has to be done before an inspection can end, in words for the inspector. */
export function missingIn(world: World, inspection: Inspection): string | undefined {
  const hazards = hazardsOf(world, inspection)
  for (const { id, name, answer } of inspection.items) {
    if (answer === undefined) return `请填写检查项：${name}`
    if (answer === 1 && !hazards.some(({ item }) => item === id)) return `请填写隐患内容：${name}`
  }
  for (const { disposition, deadline, rectification, receivers } of hazards) {
    if (!disposition) return '请选择隐患的整治类别'
    if (disposition === 100 && !deadline) return '请选择截止日期'
    if (disposition === 101 && !rectification) return '请填写整改内容'
    if (disposition === 105 && !receivers.length) return '请选择接收单位'
  }
}
