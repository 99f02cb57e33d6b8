// The checks that a gas station makes of itself, and what becomes of the hazards that it finds.
import { splitVideos } from '../../src/common/recording/findingFields'
import type {
  CheckCounts,
  CheckItem,
  SelfCheckRecord,
  SelfCheckRow,
  Station,
} from '../../src/gas_station/replies'
import { checkTypes, type SelfCheck } from '../../src/gas_station/selfCheck'
import { type Call, ok, ok0, okNone, type Operations, paged, refuse } from '../http/operations'
import type { World } from '../world'
import { selfCheckItems } from '../world/checkLists'
import { daysAgo, stamp } from '../world/clock'
import { noEvidence, readEvidence, type Evidence } from '../world/evidence'
import { hazardsOf, tickedIn, titleOf } from '../world/hazards'
import { newHazard, newInspection, type Hazard, type Inspection } from '../world/inspections'
import { inspectionIn } from '../world/patrol'
import type { Person } from '../world/people'
import { isGasStation, mayEdit, oversees } from '../world/rights'
import { selfChecksOf, stationType } from '../world/selfChecks'

/**
 * Gives an empty text if the inspection has no kind of self-check, or one that isn't in the list.
 */
const nameOf = ({ selfCheck }: Inspection) =>
  checkTypes.find(({ id }) => id === selfCheck)?.name ?? ''

/** The station of whoever works there. */
function stationOf({ world, editor }: Call) {
  const unit = world.unitOf(editor)
  // Throws instead of returning the refusal, so that a caller can use the result as a unit without
  // testing it.
  if (!isGasStation(unit)) throw refuse('只有加油站可以上报')
  return unit
}

/** What the check of a station consists of: a record for itself, and one for each of its hazards. */
interface Shown {
  inspection: Inspection
  hazards: Hazard[]
}

/** `type` 1 to 3 are the checks of the day, week and month, 4 the hazards of all of them. */
function listed(world: World, station: number, type: number): Shown[] {
  // Hazards are looked up once here and travel with their check, so the functions below work on
  // the pair and needn't search again.
  const checks = selfChecksOf(world, station).map((inspection) => ({
    inspection,
    hazards: hazardsOf(world, inspection),
  }))
  if (type < 4) return checks.filter(({ inspection }) => inspection.selfCheck === type)
  // A check with two hazards becomes two entries with one hazard each, and a check without hazards
  // disappears. For type 4 there is therefore exactly one hazard in each entry, which is what the
  // uses of hazards[0]! rely on.
  return checks.flatMap(({ inspection, hazards }) =>
    hazards.map((hazard) => ({ inspection, hazards: [hazard] })),
  )
}

/** The number by which a record is asked for; a check with hazards has none of its own. */
const recordOf = ({ inspection, hazards }: Shown, type: number) =>
  type === 4 ? hazards[0]!.id : (inspection.summary?.id ?? 0)

/**
 * A check without hazards counts as closed, since every() is true for an empty list.
 */
const isClosed = ({ hazards }: Shown) => hazards.every(({ rectified }) => rectified)

/** Of checks from before that, only the list is left. */
const listedSince = () => daysAgo(37)

/**
 * Takes the world and type first, so that the result can be handed straight to map. Records that
 * finished before the limit get zeros for both ids and a status of 0 or 1; later ones get real ids
 * and isRectifica, 1 for closed and 4 for open. The stamps are compared as text.
 */
const row =
  (world: World, type: number) =>
  (shown: Shown): SelfCheckRow => ({
    checkTypeName:
      nameOf(shown.inspection) +
      (type === 4 ? `：${pointOf(shown.inspection, shown.hazards[0]!)}` : ''),
    username: world.nameOf(shown.inspection.user),
    addtime: shown.inspection.finished,
    ...(shown.inspection.finished! < listedSince()
      ? { noweInfoId: 0, patrolTroubleshootId: 0, status: Number(isClosed(shown)) }
      : {
          noweInfoId: recordOf(shown, type),
          patrolTroubleshootId: shown.inspection.id,
          isRectifica: isClosed(shown) ? 1 : 4,
        }),
    yhlb: shown.hazards.length ? 100 : 99,
  })

/** The record has no place for the keeper's own words but this one. */
const pointOf = (inspection: Inspection, hazard: Hazard) =>
  tickedIn(inspection, hazard) || titleOf(inspection, hazard)

/**
 * Becomes canEdit in the details. Someone who oversees the station from another unit can read the
 * hazard but gets false here, and so does everyone once it is rectified.
 */
const closes = (world: World, person: Person, { unit, rectified }: Hazard) =>
  !rectified && mayEdit(person) && person.unit === unit

/**
 * Joins the paths of all photos and videos with commas. Without any it gives an empty text, and
 * both saving and closing use that as their test for missing pictures.
 */
const mediaOf = (...all: Evidence[]) =>
  all.flatMap(({ photos, videos }) => [...photos, ...videos].map(({ path }) => path)).join()

function readMedia({ newId }: World, paths: unknown) {
  // The paths come from the request unchecked: anything but an array counts as none, and each
  // entry is turned into text. The result of splitVideos is laid over empty evidence, so fields it
  // doesn't set still exist.
  const files = (Array.isArray(paths) ? paths : []).map((path) => ({
    id: newId(),
    path: String(path),
    remark: '',
  }))
  return { ...noEvidence(), ...splitVideos(files) }
}

export default {
  'petrolStation/infoByDwId/{id}'({ world, number }) {
    const unit = world.unit(number('id') ?? 0)
    return unit && isGasStation(unit)
      ? ok0<Station>({ type: stationType(unit) })
      : refuse('加油站不存在')
  },

  'gasStation/getCheckItem/{checkType}/{type}': ({ number }) =>
    okNone<CheckItem[]>(
      selfCheckItems(number('type') ?? 1, number('checkType') ?? 1).map(
        ({ id, text: name, options }) => ({ id, name, subPatrolConfigList: options }),
      ),
    ),

  'POST json gasStation/saveCheck'(call) {
    const { world, editor, number, json } = call
    const unit = stationOf(call)
    // Looking the number up in the tuple checks it and narrows its type at once. A missing number
    // or 4 gives undefined and is refused, as 4 is only a way of listing.
    const selfCheck = ([1, 2, 3] as const).find((sort) => sort === number('checkType'))
    if (!selfCheck) return refuse('请选择检查类别')
    const { imageList, hiddenDangerList } = json<SelfCheck>()
    const all = readMedia(world, imageList)
    const found = (hiddenDangerList ?? []).map((hazard) => ({
      hazard,
      evidence: {
        ...readMedia(world, hazard.imageList),
        text: hazard.content,
        voice: hazard.contract,
        voiceLength: hazard.contractime,
      },
    }))
    // With hazards, each of them must bring its own photo or video, and the pictures of the check
    // as a whole aren't asked for. Two hazards of which one has none are refused. This stands
    // before anything is stored, so a refusal leaves no trace.
    const shown = found.length ? found.map(({ evidence }) => evidence) : [all]
    if (!shown.every((one) => mediaOf(one))) return refuse('请添加图片或上传视频')

    const inspection = newInspection(world.newId, {
      sort: 'station',
      selfCheck,
      name: unit.jc,
      address: '',
      position: '',
      unit: unit.id,
      user: editor.id,
      finished: stamp(),
    })
    world.inspections.push(inspection)
    // Only a check without hazards gets a summary. The list and the details take its id as the
    // number of the record; otherwise the ids of the hazards serve for that.
    if (!found.length) inspection.summary = { ...all, id: world.newId() }
    for (const { hazard, evidence } of found) {
      const { patrolConfigId: question, patrolConfigName: name, selectOptionIds } = hazard
      // Each hazard gets an item of its own in the inspection, even if two answer the same
      // question. The hazard keeps the new id of the item, not the number of the question.
      const item = { id: world.newId(), question, standard: 0, name, answer: 1 } as const
      // "3,7" becomes [3, 7]. An empty text splits into one empty part, which has to be filtered
      // out, or Number would turn it into an option 0.
      const options = selectOptionIds.split(',').filter(Boolean).map(Number)
      inspection.items.push(item)
      world.hazards.push(
        newHazard(world.newId, inspection, { ...evidence, item: item.id, options }),
      )
    }
    return ok0()
  },

  'gasStation/checkStatistics/{userId}'({ world, user }) {
    // The last figure counts hazards and not checks, so it isn't the sum of the others: a single
    // check of the day with two hazards gives 1, 0, 0 and 2. It uses the same function as the
    // list, which keeps figures and rows in step.
    const [rjcNum, zjcNum, yjcNum, yhNum] = [1, 2, 3, 4].map(
      (type) => listed(world, user.unit, type).length,
    ) as [number, number, number, number]
    return ok<CheckCounts>({ rjcNum, zjcNum, yjcNum, yhNum })
  },

  'gasStation/checkList/{userId}'({ world, user, number }) {
    const type = number('type') ?? 1
    const found = listed(world, user.unit, type)
    // The total is that of the whole list, not of the page.
    const [rows, total] = paged(found, number('pageNum'), number('pageSize'))
    return ok0<SelfCheckRow[]>(rows.map(row(world, type)), total)
  },

  /** One hazard, or the whole check. */
  'gasStation/checkDetail/{userId}'(call) {
    const { world, user, number } = call
    const inspection = inspectionIn(call)
    if (!oversees(world, user, inspection.unit)) return refuse('没有权限查看该记录')
    const all = hazardsOf(world, inspection)
    // The number may also be that of a summary, which matches no hazard. Then the whole check is
    // shown, with an empty list of follow-ups and canEdit false.
    const hazard = all.find(({ id }) => id === number('noweInfoId'))
    const hazards = hazard ? [hazard] : all
    // Pictures come from the hazards if there are any, else from the summary; empty evidence
    // stands in if there is neither.
    const evidence = hazards.length ? hazards : [inspection.summary ?? noEvidence()]
    const author = world.people.find(({ id }) => id === inspection.user)!
    return okNone<SelfCheckRecord>({
      imgurl: mediaOf(...evidence),
      patrolTroubleshootId: inspection.id,
      patrolTroubleshootInfoId: hazard?.item ?? 0,
      noweInfoId: hazard?.id ?? inspection.summary?.id ?? 0,
      checkTypeName: nameOf(inspection),
      selectOptionContent: hazards.map((one) => pointOf(inspection, one)).join('；'),
      dwName: world.unit(inspection.unit)?.jc,
      username: author.name,
      addtime: inspection.finished,
      canEdit: !!hazard && closes(world, user, hazard),
      noweInfoVoList: (hazard?.followUps ?? []).map((one) => ({
        title: one.text,
        imgurl: mediaOf(one),
        dwname: world.unit(inspection.unit)?.jc,
        username: world.nameOf(one.user),
        cztime: one.time,
      })),
    })
  },

  /** A hazard is closed. Whoever sends that twice has closed it twice. */
  'POST json gasStation/trackingPatrol'(call) {
    const { world, editor, number } = call
    const hazard = world.hazards.find(({ id }) => id === number('fid'))
    if (!hazard || hazard.unit !== editor.unit) return refuse('隐患不存在或已删除')
    const evidence = readEvidence(call)
    if (!mediaOf(evidence)) return refuse('请添加图片或上传视频')
    const time = stamp()
    // Only the first closing sets the time. A second one adds another follow-up but leaves the
    // time as it was.
    hazard.rectified ??= time
    hazard.followUps.push({
      ...evidence,
      id: world.newId(),
      user: editor.id,
      time,
      disposition: 103,
    })
    return ok0()
  },
} satisfies Operations
