// Ordinary patrols: what they are about, their records, the signatures, and what followed.
import type { FreeSignature } from '../../src/patrol/ending/signatures'
import type { Homes } from '../../src/patrol/free/homes'
import type { Category, FreeRecord } from '../../src/patrol/free/ordinary'
import { type Call, ok, okNone, type Operations, refuse } from '../http/operations'
import { summary } from '../world/archives'
import { catalogue, categoryNamed } from '../world/catalogue'
import { stamp } from '../world/clock'
import { readEvidence } from '../world/evidence'
import { freeDetail, freeIn, hazardOf, type FreeInspection } from '../world/freeRecords'
import { newHazard, newInspection } from '../world/inspections'
import { drop } from '../world/lists'
import { mayChange, workArea } from '../world/rights'
import { readPeople, readTasks } from '../world/tokens'
import { announce, dropHazards } from '../world/transfers'

/**
 * The names that these requests give to photos, captions and videos. A new or changed record is
 * read with this table; a follow-up passes its own shorter one, without captions.
 */
const named = { photos: 'imgUrl', captions: 'imgContent', videos: 'videoUrl' }

/** The converted residences of the user's area. */
function homesNear({ world, user }: Call) {
  // A residence belongs here when the unit of its summary lies within the work area, so callers
  // can list the result without testing rights again.
  const near = world.within(workArea(world, user).id)
  return world.archives.filter((one) => one.kind === 'zgf' && near.has(summary(one).unit))
}

export default {
  'partroInspection/generalCategory': () =>
    okNone<Category[]>(
      catalogue.map(({ id, name, kinds }) => ({
        id,
        mc: name,
        childA: kinds.map((kind) => ({
          id: kind.id,
          mc: kind.name,
          childB: kind.items.map((item) => ({ id: item.id, mc: item.name })),
        })),
      })),
    ),

  /** Residential areas with converted residences; with `xqId` the residences of one. */
  'partroInspection/selectZgfByUserId'(call) {
    const { world, user, number } = call
    const homes = homesNear(call)
    const estate = number('xqId')
    // Both lists come from the homes that were already narrowed to the user's area. An estate
    // outside it therefore gives an empty list, and an estate without such a home is not offered
    // at all.
    const list = estate
      ? homes
          .filter((one) => one.estate === estate)
          .map((one) => ({ id: one.id, mc: summary(one).name }))
      : world.estates
          .filter(({ id }) => homes.some((one) => one.estate === id))
          .map(({ id, name: mc }) => ({ id, mc }))
    return ok<Homes>({ name: world.unitOf(user).jc, list })
  },

  'partroInspection/generyDec': (call) =>
    ok<FreeRecord>(freeDetail(call.world, call.user, freeIn(call))),

  /** A new record, or with `noweInfoId` one that is changed; answers its number. */
  'POST form partroInspection/saveGeneryXunCha'(call) {
    const { world, editor, number, numbers, text } = call
    // Only an edit looks for a stored record. Everything that can refuse stands before the first
    // change, so a refused edit leaves the record as it was.
    const known = number('noweInfoId') ? freeIn(call) : undefined
    if (known && !mayChange(world, editor, known)) return refuse('没有编辑权限')
    const category = number('type')
    if (!text('title') || !category || !categoryNamed(category))
      return refuse('请选择类别且输入描述内容')

    // Only 1 makes a hazard of the record. 99 is kept as it is, and anything else, such as a
    // missing value or 5, becomes 0; both end up with a summary.
    const mark = ([1, 99] as const).find((one) => one === number('yhlb')) ?? 0
    // This number outlives every edit. It also becomes the id of the summary or of a newly made
    // hazard, so the number answered below still fits when the mark changes.
    const record = known?.free.record ?? world.newId()
    // The earlier text and media are either in the hazard or in the summary. They have to be
    // fetched here, because the summary is deleted further down.
    const before = known && (hazardOf(world, known) ?? known.summary)
    // A recording that was taken out leaves this length behind.
    const kept = text('contractime') === '0"' ? undefined : before
    const content = readEvidence(call, kept, named)
    const given = {
      name: text('jcdx'),
      position: text('jwd'),
      people: readPeople(text('userInfoVos'), known?.user ?? editor.id),
      headCount: number('peopleNum') ?? 1,
      tasks: readTasks(text('task')),
      flood: number('isFx') === 1,
      experts: number('expertServices') ?? 0,
    }
    // The whole `free` part is replaced on an edit, so the follow-ups have to be carried over by
    // hand or they would be lost.
    const free = {
      record,
      category,
      ticked: numbers('jcx'),
      mark,
      estate: number('xqId'),
      homes: numbers('zgfId'),
      followUps: known?.free.followUps ?? [],
    }
    // These values go only into a new record. When somebody else edits it, the record keeps its
    // first user and unit and the time at which it was finished.
    const more = { sort: 'free', address: '', unit: editor.unit, user: editor.id } as const
    // An edit writes into the stored object itself, so the list of the world needs no replacement;
    // only a new record is pushed.
    const inspection: FreeInspection = Object.assign(
      known ?? newInspection(world.newId, { ...more, ...given, finished: stamp() }),
      { ...given, free },
    )
    if (!known) world.inspections.push(inspection)

    const hazard = hazardOf(world, inspection)
    // The content lives in one place: the summary goes first, and comes back only if the mark is
    // not 1. Changing 0 to 1 thus turns the summary into a hazard, and changing it back drops that
    // hazard.
    delete inspection.summary
    if (mark !== 1) {
      dropHazards(world, (one) => one === hazard)
      inspection.summary = { id: record, ...content }
    } else if (hazard) Object.assign(hazard, content)
    else {
      const hazard = newHazard(world.newId, inspection, { ...content, id: record })
      world.hazards.push(hazard)
      // Only a hazard that is new gets announced. Editing an existing one takes the branch above
      // and stays quiet.
      announce(world, hazard)
    }
    return ok<number>(record)
  },

  /** Signatures of the inspector (`type` 1) or of the inspected party (2). */
  'partroInspection/selectGenerySignature'(call) {
    const found = freeIn(call).signatures.filter(({ side }) => side === call.number('type'))
    return ok<FreeSignature[]>(
      found.map(({ id, path: url, time: addtime }) => ({ id, url, addtime })),
    )
  },

  'partroInspection/delGenerySignature'({ world, number }) {
    const isIt = ({ id }: { id: number }) => id === number('id')
    // The request names just the signature, so its inspection is searched for. Signatures of check
    // list patrols do not count here and are refused.
    const inspection = world.inspections.find(
      ({ free, signatures }) => free && signatures.some(isIt),
    )
    if (!inspection) return refuse('签名不存在或已删除')
    drop(inspection.signatures, isIt)
    return ok()
  },

  'POST form partroInspection/saveGenerySignature'(call) {
    const { world, editor, number, text } = call
    const inspection = freeIn(call)
    const [side, path] = [number('type'), text('imgUrl')]
    // The picture itself is stored, not a path: only a JPEG as a base64 data URL passes, so a
    // `data:image/png` text is refused.
    if ((side !== 1 && side !== 2) || !/^data:image\/jpeg;base64,[\w+/=]+$/.test(path))
      return refuse('签名无效，请重新签名')
    if (!mayChange(world, editor, inspection)) return refuse('只能为自己的巡查签名')
    inspection.signatures.push({ id: world.newId(), side, path, time: stamp() })
    return ok()
  },

  /** Somebody came back to a record (`type` 1), or dealt with it (2): `status` 1 closes it. */
  'POST form partroInspection/floowAndLoop'(call) {
    const { world, editor, number, text } = call
    const inspection = freeIn(call)
    if (!text('title')) return refuse('请输入内容')
    const status = ([1, 2, 3] as const).find((one) => one === number('status')) ?? ''
    inspection.free.followUps.push({
      ...readEvidence(call, undefined, { photos: 'imgUrl', videos: 'videoUrl' }),
      id: world.newId(),
      user: editor.id,
      headCount: number('peopleNum') ?? 1,
      time: stamp(),
      status: number('type') === 2 ? status : '',
    })
    const hazard = hazardOf(world, inspection)
    // The first closing time stays when a later follow-up closes the hazard again.
    if (hazard && status === 1) hazard.rectified ??= stamp()
    return ok()
  },
} satisfies Operations
