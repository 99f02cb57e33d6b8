// What an archive form holds: loaded or preset, kept while something covers it, put on the map.
import { ref } from 'vue'
import { useRoute } from 'vue-router'
import { quietly, type AskOptions } from '@/common/asking/ask'
import { foundAgain, type Sending } from '@/common/asking/sendOnce'
import { useDraft } from '@/common/asking/useDraft'
import { isEmpty } from '@/common/choosing/fields'
import { useAreaScope } from '@/common/choosing/useAreaScope'
import { isSecondTap } from '@/common/moving/doubleTap'
import { useEntry } from '@/common/moving/navigation'
import { whereabouts } from '@/common/places/whereabouts'
import {
  joinFields,
  joinFindings,
  newFinding,
  othersJoined,
  renew,
  replacesOthers,
  type Finding,
  type StoredFile,
} from '@/common/recording/finding'
import { mediaPaths, readFiles } from '@/common/recording/findingFields'
import { untilFree } from '@/common/recording/untilFree'
import { resumeUploads, uploadTargets } from '@/common/recording/uploads'
import { confirm, notice } from '@/common/showing/notices'
import { afterLateSaves } from '@/common/showing/recorded'
import { readId, type Id } from '@/common/store'
import type { Failure } from '@/platform/transfer'
import type { PatrolObject } from '@/patrol/keys'
import { pickPosition, takeParkedForm } from '@/patrol/open/places'
import { findAlike } from './arrived'
import { fieldThat, nameIn, shownId, type FormDefinition } from './definitions/definition'
import { plain, written, type Written } from './definitions/requests'
import { mapObject } from './keys'
import { loadArchive } from './load'

/** A record that is being written: any column can still be missing. */
type Draft = Record<string, unknown>

/** The form as it is kept while the place picker covers it. */
interface ParkedForm extends Sending {
  sendObj: Draft
  list_img: (StoredFile & { remark: string })[]
  list_mv: StoredFile[]
  /** Stored photos and videos that were taken out. */
  delImg: Id[]
  delMv: Id[]
  /** Whether the community can be chosen; nothing while the user's area isn't known. */
  sq_select_flag?: boolean
  /** What the form held before anybody wrote into it. */
  begun?: string
  /** What is stored now has yet to join it. */
  outdated?: boolean
}

/** What an object is called that nobody has named. */
const unnamed = '临时巡查'

/** Who comes back to an object stands a step beside, and another one may lie at the same place. */
const nameOf = ({ mc, address, jwd }: PatrolObject) => [mc, address || jwd].join()

/** `goOn` leads on from a new record that had arrived before its form opened again; answers whether it does. */
export function useArchiveForm<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  goOn: (saved: Archive) => boolean,
) {
  const route = useRoute()
  const onMap = mapObject.get()
  const id =
    (route.query.id as string | undefined) ||
    (onMap ? onMap.made : shownId(definition)) ||
    undefined
  const isNew = id === undefined
  const owner = { route: route.path, record: id }

  const record = ref<Draft>()
  const files = ref(newFinding())
  /** Whether it went out, and nobody knows what became of it. */
  const tries = ref<Sending>({})
  const areaOpen = ref<boolean>()
  const failed = ref(false)

  /** Whether the form takes account of what is stored now. */
  const current = ref(true)

  const content = () => JSON.stringify([record.value, files.value])
  const begun = ref<string>()
  const changed = () => begun.value !== undefined && begun.value !== content()

  const position = fieldThat(definition, 'position')?.field
  const address = fieldThat(definition, 'address')?.field

  /** Takes over what is known, and nothing in place of what was there. */
  const fillIn = (columns: object, into = record.value!) =>
    Object.assign(
      into,
      Object.fromEntries(Object.entries(columns).filter(([, value]) => !isEmpty(value))),
    )

  /** Takes a position; its address only where none was written. */
  function place(jwd = '', at = '', into = record.value!) {
    const [lng, lat, ...more] = jwd.split(',')
    if (position) fillIn({ [position]: jwd }, into)
    if (lng && lat && !more.length) fillIn(definition.placedAt?.(lng, lat) ?? {}, into)
    if (address && !/\S/.test(`${into[address] ?? ''}`)) fillIn({ [address]: at }, into)
  }

  // --- Arriving ---

  const area = useAreaScope()

  /** Puts a new record into the user's area; answers whether that is known. */
  async function presetArea() {
    if (areaOpen.value !== undefined) return true
    const known = await area.load()
    if (known === false) void notice('查询失败')
    if (!known) return false
    const written = changed()
    record.value ??= {}
    const { level, department, street, community } = area
    // A department has no street whose communities could be offered.
    areaOpen.value = level.value === '1' && Boolean(street.value)
    if (department.value) Object.assign(record.value, definition.ofDepartment?.(department.value))
    for (const [is, own] of [
      ['street', street.value],
      ['community', community.value],
    ] as const) {
      const { field, id } = fieldThat(definition, is) ?? {}
      if (field && id && own) fillIn({ [field]: own.name, [id]: own.id })
    }
    if (!written) begun.value = content()
    return true
  }

  /** Adds what the object on the map tells, where the record doesn't. */
  function withMap(record: Draft) {
    const object = mapObject.get()?.obj
    if (!object) return record
    const stored = { ...record }
    // What is described on the spot goes by this word until somebody names it.
    const mc = object.mc === unnamed ? '' : object.mc
    // The map keeps the number of a subkind as it came; the lists of the form have numbers.
    const s_type = readId(String(object.s_type ?? ''))
    fillIn(definition.fromMap?.({ ...object, mc, s_type }) ?? {}, record)
    place(object.jwd, object.address, record)
    // The map may have been drawn before the record was changed.
    return fillIn(stored, record)
  }

  /** The form as it is stored; nothing where nobody tells. */
  async function askStored(options?: AskOptions): Promise<[Draft, Finding] | undefined> {
    const loaded = await loadArchive(definition, id, options)
    if (!loaded) return
    const { archive, photos, videos } = loaded
    return [withMap({ ...archive }), { ...newFinding(), photos, videos }]
  }

  async function load() {
    failed.value = false
    if (isNew) {
      await presetArea()
      record.value = withMap(record.value ?? {})
    } else {
      const stored = await askStored()
      if (!stored) return (failed.value = true)
      ;[record.value, files.value] = stored
      areaOpen.value = false
    }
    begun.value = content()
  }

  const told = () =>
    JSON.stringify([written(definition.fields, record.value as Archive), mediaPaths(files.value)])

  /** Takes in what somebody may have changed since the form was begun; answers whether that shows. */
  function join([recordNow, filesNow]: [Draft, Finding]) {
    const [recordBefore, filesBefore] = JSON.parse(begun.value!) as [Draft, Finding]
    const before = told()
    // Not field by field: a backend may leave out what somebody has emptied.
    record.value = joinFields(recordNow, record.value!, recordBefore)
    renew(files.value, joinFindings(filesNow, files.value, filesBefore))
    begun.value = JSON.stringify([recordNow, filesNow])
    current.value = true
    const joined = told() !== before
    if (joined) void notice(othersJoined)
    return joined
  }
  /** The request whose answer may still join the form: nobody waits for it. */
  let awaited: object | undefined
  async function joinLater() {
    const mine = (awaited = {})
    current.value = false
    const stored = await askStored(quietly)
    await untilFree()
    // A form that has yet to load may get the older record: then the tap that saves asks again.
    if (stored && record.value && mine === awaited) join(stored)
  }

  // The form sends the whole record: what an earlier one has changed only now would be undone by it.
  afterLateSaves(() => !isNew && joinLater())

  /** Whether the form can be sent without undoing what others have changed; else the user is told. */
  async function isComplete() {
    if (!(await presetArea())) return false
    if (current.value) return true
    awaited = undefined
    let reached = true
    function broken({ message }: Failure) {
      reached = false
      void notice(message)
    }
    const stored = await askStored({ other: 'silent', empty: 'silent', broken })
    if (!stored) return reached && confirm(replacesOthers)
    return !join(stored)
  }

  const draft = useDraft(
    () => (changed() ? park() : undefined),
    `archive ${route.path} ${id ?? (onMap ? nameOf(onMap.obj) : 'new')}`,
    'left',
  )
  useEntry({
    async enter(entry) {
      const back = takeParkedForm<ParkedForm>(owner, entry)
      const kept = back?.form ?? draft.take()
      if (!kept) return load()
      const stored = isNew && !back && (await findStored(kept))
      if (stored) {
        draft.drop()
        return ((await isMeant(stored)) && goOn(stored)) || load()
      }
      await unpark(kept)
      if (back?.place) place(`${back.place.jd},${back.place.wd}`, back.place.address)
      const goesOn = back || entry.stepBack
      // The page may have ended behind the camera.
      if (!goesOn && entry.from !== '/') void notice('已恢复上次未保存的内容')
      if (!isNew && (!goesOn || kept.outdated)) void joinLater()
    },
  })

  /** Whether the object on the map is that of a record. One that nobody has named may be the next one there. */
  const isMeant = (stored: Archive) =>
    onMap?.obj.mc !== unnamed ||
    confirm({
      title: '上次提交的内容已经保存',
      message: `${nameIn(definition, stored)}。继续巡查？`,
      yes: '继续',
      no: '新建档案',
    })

  /** A new record that went out, if it has arrived as it was left. */
  async function findStored(kept: ParkedForm) {
    const record = kept.sendObj as unknown as Archive
    const search = { arrived: (sent: Written<Archive>) => findAlike(definition, sent) }
    // Where it is asked about, that tells it too.
    const tell = onMap?.obj.mc === unnamed ? () => {} : undefined
    const found = await foundAgain(kept, plain({ record, files: filesOf(kept) }), search, tell)
    return found && { ...record, ...found }
  }

  // --- Leaving for a while ---

  function park(): ParkedForm | undefined {
    if (!record.value) return
    const { photos, videos, removed } = files.value
    const ids = (ofVideos: boolean) =>
      removed.filter(({ video }) => video === ofVideos).map(({ id }) => id)
    return {
      sendObj: record.value,
      list_img: photos.map(({ caption, ...file }) => ({ ...file, remark: caption })),
      list_mv: videos,
      delImg: ids(false),
      delMv: ids(true),
      sq_select_flag: areaOpen.value,
      begun: begun.value,
      outdated: !current.value,
      ...tries.value,
    }
  }

  function filesOf({ list_img, list_mv: videos, delImg, delMv }: ParkedForm): Finding {
    const removed = (ids: Id[], video: boolean) => ids.map((id) => ({ id, video }))
    return {
      ...newFinding(),
      photos: readFiles(list_img),
      videos,
      removed: [...removed(delImg, false), ...removed(delMv, true)],
    }
  }

  async function unpark(parked: ParkedForm) {
    const { sendObj, sq_select_flag } = parked
    const kept = filesOf(parked)
    const target = uploadTargets.archive()
    files.value = {
      ...kept,
      photos: await resumeUploads(kept.photos, false, target),
      videos: await resumeUploads(kept.videos, true, target),
    }
    areaOpen.value = sq_select_flag
    begun.value = parked.begun
    tries.value = { tried: parked.tried }
    record.value = sendObj
  }

  return {
    /** Nothing until it has been loaded. */
    record,
    files,
    tries,
    areaOpen,
    failed,
    isNew,
    load,
    presetArea,
    isComplete,
    changed,
    /** Keeps the form until it has been saved, even if the user leaves meanwhile. */
    sending: draft.sending,
    /** It has been saved: nothing is kept any longer, and nothing is left to lose. */
    markSaved() {
      draft.drop()
      begun.value = content()
    },
    fillIn,
    openMap: () => pickPosition(owner, park()!, `${(position && record.value![position]) ?? ''}`),
    async placeHere() {
      // It would ask whether to replace what the first half has just found.
      if (isSecondTap()) return
      const replaces = position && record.value![position]
      if (replaces && !(await confirm({ message: '用当前位置替换原来的定位？' }))) return
      const here = await whereabouts()
      if (here) place(here.jwd, here.address)
      else void notice('定位失败')
    },
  }
}

export type ArchiveForm = ReturnType<typeof useArchiveForm>
