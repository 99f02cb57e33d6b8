// What the record of an ordinary patrol holds, as its form and its detail read it. It has no check list: that
// is why records of this sort are called free.
import type { Fields } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { newParty, writeParty, type Party } from '@/common/choosing/party'
import { namedTasks } from '@/common/choosing/specialTasks'
import { type Finding } from '@/common/recording/finding'
import { beginFinding, withoutSeparators } from '@/common/recording/findingFields'
import { readId, type Id } from '@/common/store'
import { user } from '@/common/user'
import { attached, besides } from '@/common/words/tokens'
import { readMarks, signed, type Evidence, type Marks } from '../records/inspection'
import type { inspectedHomes, PickedPlace } from '../records/keys'

/** A category of the first level, those below it, and what to look at in each. */
export interface Category {
  id: Id
  mc: string
  childA: { id: Id; mc: string; childB: { id: Id; mc: string }[] | null }[] | null
}

export interface FreeFollowUp extends Evidence {
  /** Empty or 0 for another look, else how it was handled. */
  status?: Id | null
  dwname?: string | null
  username?: string | null
  persons?: Id | null
  /** Milliseconds. */
  addtime?: number | null
}

export interface FreeRecord extends FreeFollowUp {
  /** Its category: B is the first level. */
  typeB?: Id | null
  typeAId?: Id | null
  typeA?: string | null
  /** Ticked check items: ids, and names in one text. */
  jcxId?: string | null
  jcx?: string | null
  yhlb?: string | null
  /** The inspected object: names of residences joined by commas, or a place. */
  jcdx?: string | null
  zgfid?: string | null
  xqId?: Id | null
  jwd?: string | null
  taskName?:
    | {
        taskName: string
        theNewTaskAssignId: Id
        child?: { id: Id; concretenessName: string }[] | null
      }[]
    | null
  person?:
    { level: number; levelId: Id | null; name: string; lev: Id | null; userId: Id | null }[] | null
  expertServices?: Id | null
  isFx?: Id | null
  /** What the user may do: delete, change, look again, handle. */
  isDelete?: Id
  isRightC?: Id
  isRightA?: Id
  isRightb?: Id
  list?: FreeFollowUp[] | null
  /** What a camera saw: the household, and where the camera stands. */
  zh?: string | null
  jw?: string | null
}

type Homes = NonNullable<ReturnType<typeof inspectedHomes.get>>

export interface FreeForm extends Finding {
  /** 0 until it is stored. */
  id: Id
  /** The category of the second level. */
  category: Id | null
  items: Id[]
  /** 1 a hazard, 99 a control measure. */
  mark: number
  object: string
  homes: Homes | null
  place: PickedPlace | null
  party: Party
  marks: Marks
}

const pieces = (text: string | null | undefined) => (text ? String(text).split(',') : [])
const markOf = (word: string | null | undefined) => (word ? (word === '隐患' ? 1 : 99) : 0)

/** Who took part in a stored record beside its author, and which tasks it served. */
export function partyOf({
  username,
  person,
  persons,
  taskName,
}: Pick<FreeRecord, 'username' | 'person' | 'persons' | 'taskName'>): Party {
  const people = besides(username, listIn(person)).map(({ levelId: levelid, ...one }) =>
    attached({ levelid, ...one }),
  )
  const tasks = listIn(taskName).map(({ theNewTaskAssignId: id, taskName: name, child }) => ({
    id,
    name,
    list: listIn(child).map((one) => ({ id: one.id, name: one.concretenessName })),
  }))
  return {
    people,
    // As somebody has counted them: not everybody there has a name.
    headCount: (Number(persons) ? Number(persons) - 1 : people.length) || undefined,
    tasks: namedTasks(tasks),
  }
}

/** What the form begins with. */
export function beginFree(stored: FreeRecord | null, id: Id = 0): FreeForm {
  const { jcdx, zgfid, xqId, jwd, typeAId } = stored ?? {}
  const [jd = '', wd = ''] = pieces(jwd)
  return {
    ...beginFinding(stored, '0"'),
    id,
    category: typeAId || null,
    items: pieces(stored?.jcxId).map(readId),
    mark: markOf(stored?.yhlb),
    object: jcdx ?? '',
    homes: zgfid
      ? { nameId: xqId ?? '', communityIdList: pieces(zgfid), communityNameList: pieces(jcdx) }
      : null,
    place: jwd ? { address: '', jd, wd, name: jcdx ?? '' } : null,
    party: stored ? partyOf(stored) : newParty(),
    marks: readMarks(stored ?? {}),
  }
}

/** What a save sends beside the finding. */
export function writeFree(form: FreeForm): Fields {
  const { id, category, items, mark, object, homes, place, party, marks } = form
  const { number: peopleNum, ...others } = writeParty(party)
  return {
    ...marks,
    type: category,
    jcx: items.join(),
    yhlb: mark,
    peopleNum,
    jcdx: object,
    ...others,
    jwd: place && `${place.jd},${place.wd}`,
    userId: user.id,
    xqId: homes && (homes.nameId || 0),
    zgfId: homes && homes.communityIdList.join(),
    noweInfoId: id || undefined,
  }
}

/** The inspected residences as the object of a record: each comma in it begins the next residence. */
export const namesOfHomes = ({ name = '', communityNameList: [first = '', ...others] }: Homes) =>
  [name + first, ...others].map((one) => withoutSeparators(one, ',')).join()

/** 闭环处理 closes, reports or hands over; anything else was another look. */
export const isHandling = ({ status }: FreeFollowUp) => Number(status) > 0

/** Who recorded it, and when; a camera has no name. */
export const recordedBy = (
  { username, dwname, persons, addtime }: FreeFollowUp,
  byCamera = false,
) => signed(addtime, !byCamera && username, dwname, !byCamera && persons && `${persons}人`)
