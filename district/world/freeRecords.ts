// The records of ordinary patrols: found by their own number, shown with all that followed.
import { refuse, type Call } from '../http/operations'
import type { World } from '../world'
import { categoryNamed, isAlert } from './catalogue'
import { readStamp } from './clock'
import { evidenceFields, noEvidence, type Evidence } from './evidence'
import type { FreeFollowUp, FreeForm, Inspection } from './inspections'
import type { Person } from './people'
import { authorOf, companionsOf, taskNames } from './records'
import { mayChange, mayEdit, oversees } from './rights'

/**
 * Narrowed by findFree, so the functions below can read free without checking for it.
 */
export type FreeInspection = Inspection & { free: FreeForm }

export function findFree({ inspections }: World, record: number | undefined) {
  // The last condition matters when no number is given: undefined would otherwise equal the
  // missing record of every inspection without a free form, and the first of those would be
  // returned. A record of 0 finds nothing either.
  return inspections.find((one): one is FreeInspection => one.free?.record === record && !!record)
}

/**
 * For requests that need an existing record: it either returns one or throws the refusal, so
 * callers have no empty case to handle.
 */
export function freeIn({ world, number }: Call) {
  const found = findFree(world, number('noweInfoId'))
  if (!found) throw refuse('巡查记录不存在或已删除')
  return found
}

/** A hazard is kept among the others, anything else with its inspection. */
export const hazardOf = ({ hazards }: World, { free }: FreeInspection) =>
  hazards.find(({ id }) => id === free.record)

/**
 * The hazard comes first because it carries its own text and media; the summary serves records
 * without one, and empty evidence keeps the reply's fields present when there is neither.
 */
const contentOf = (world: World, inspection: FreeInspection): Evidence =>
  hazardOf(world, inspection) ?? inspection.summary ?? noEvidence()

/** Names of what was found, as one text. */
export const tickedNames = ({ category, ticked }: FreeForm) =>
  categoryNamed(category)
    ?.kind.items.filter(({ id }) => ticked.includes(id))
    .map(({ name }) => name)
    .join('、') ?? ''

/** 0 while something is still to be done about it. */
const freeStatus = (world: World, inspection: FreeInspection) => {
  const hazard = hazardOf(world, inspection)
  // A record without a hazard gives 1, as does a rectified hazard; only a hazard still open gives
  // 0.
  return Number(!hazard || !!hazard.rectified)
}

/**
 * Keyed by the mark of the form, so a new mark needs an entry here.
 */
const words = { 0: '', 1: '隐患', 99: '管控措施' }

/** Photos with their captions in one text, the other form that phones can read. */
const captioned = ({ photos }: Evidence) =>
  photos.map(({ path, remark }) => `${path}^${remark}^1`).join('|')

/**
 * The order counts: imgurl has to follow the spread to replace the plain list of paths. Two
 * photos, the second without a caption, become a.jpg^door^1|b.jpg^^1, while imgText still holds
 * the captions joined by commas.
 */
const followUp = (world: World, one: FreeFollowUp) => ({
  ...evidenceFields(one),
  imgurl: captioned(one),
  status: one.status,
  persons: one.headCount,
  addtime: readStamp(one.time).getTime(),
  ...authorOf(world, one),
})

/** One record, as somebody may see and change it. */
export function freeDetail(world: World, person: Person, inspection: FreeInspection) {
  // Needs a finished inspection, since the time of the reply is read from finished.
  const { free, name, position, headCount, experts, flood, finished } = inspection
  // Undefined for a category that the catalogue doesn't know; the names are then undefined and the
  // ticked items an empty text.
  const category = categoryNamed(free.category)
  // One half of two of the rights below, which also ask for mayEdit. isRightA is withheld from
  // alerts but ignores the status; isRightb applies to alerts too, but only while the hazard is
  // open.
  const near = oversees(world, person, inspection.unit)
  const open = !freeStatus(world, inspection)
  return {
    ...evidenceFields(contentOf(world, inspection)),
    typeB: category?.above.name,
    typeAId: free.category,
    typeA: category?.kind.name,
    jcxId: free.ticked.join(),
    jcx: tickedNames(free),
    // The household that a camera names, and where it stands.
    ...(isAlert(free.category) && { zh: free.household ?? '', jw: tickedNames(free) }),
    yhlb: words[free.mark],
    status: freeStatus(world, inspection),
    jcdx: name,
    zgfid: free.homes.join(),
    xqId: free.estate ?? null,
    jwd: position,
    person: companionsOf(inspection),
    persons: headCount,
    taskName: taskNames(world, inspection),
    expertServices: experts,
    isFx: Number(flood),
    isDelete: Number(mayChange(world, person, inspection)),
    isRightC: Number(mayChange(world, person, inspection) && !isAlert(free.category)),
    isRightA: Number(mayEdit(person) && near && !isAlert(free.category)),
    isRightb: Number(mayEdit(person) && near && open),
    addtime: readStamp(finished!).getTime(),
    ...authorOf(world, inspection),
    list: free.followUps.map((one) => followUp(world, one)),
  }
}

/** An ordinary patrol as the backend before this one tells it. */
export function olderDetail(world: World, inspection: FreeInspection) {
  const { free, headCount, finished } = inspection
  const category = categoryNamed(free.category)
  // The first follow-up with a status. Those with an empty one are passed over, so a record that
  // was only visited again has no handling and Nowe_info_chuzhi is null.
  const handling = free.followUps.find(({ status }) => status)
  const author = authorOf(world, inspection)
  // Puts a T in place of the space between date and time and adds a fixed fraction, where
  // freeDetail sends milliseconds as a number.
  const time = (stamp: string) => `${stamp.replace(' ', 'T')}.123`
  // Stays undefined without a handling, so no author is looked up for it.
  const handler = handling && authorOf(world, handling)
  return {
    Result: 'ok',
    jgmxtext: tickedNames(free),
    Data: [
      {
        ...evidenceFields(contentOf(world, inspection)),
        lev1mc: category?.above.name,
        lev2mc: category?.kind.name,
        status: freeStatus(world, inspection),
        yhlb: free.mark,
        dwmc: author.dwname,
        userName: author.username,
        persons: headCount,
        addtime: time(finished!),
      },
    ],
    Nowe_info_chuzhi: handling
      ? [
          {
            ...evidenceFields(handling),
            dwmc: handler?.dwname,
            username: handler?.username,
            persons: handling.headCount,
            addtime: time(handling.time),
          },
        ]
      : null,
  }
}
