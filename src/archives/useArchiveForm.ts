// What an archive form holds: loaded or preset, kept while something covers it, put on the map.
import { ref } from 'vue'
import { useRoute } from 'vue-router'
import { foundAgain, type Sending } from '@/common/asking/sendOnce'
import { useDraft } from '@/common/asking/useDraft'
import { isEmpty } from '@/common/choosing/fields'
import { useAreaScope } from '@/common/choosing/useAreaScope'
import { isSecondTap } from '@/common/moving/doubleTap'
import { useEntry } from '@/common/moving/navigation'
import { whereabouts } from '@/common/places/whereabouts'
import { joinFindings, newFinding, type Finding, type StoredFile } from '@/common/recording/finding'
import { readFiles } from '@/common/recording/findingFields'
import { resumeUploads, uploadTargets } from '@/common/recording/uploads'
import { confirm, notice } from '@/common/showing/notices'
import { readId, type Id } from '@/common/store'
import type { PatrolObject } from '@/patrol/keys'
import { pickPosition, takeParkedForm } from '@/patrol/open/places'
import { findAlike } from './arrived'
import { fieldThat, shownId, type FormDefinition } from './definitions/definition'
import { plain } from './definitions/requests'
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
}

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

  const content = () => JSON.stringify([record.value, files.value])
  const begun = ref<string>()
  const changed = () => begun.value !== undefined && begun.value !== content()

  const position = fieldThat(definition, 'position')?.field
  const address = fieldThat(definition, 'address')?.field

  /** Takes over what is known, and nothing in place of what was there. */
  const fillIn = (columns: object) =>
    Object.assign(
      record.value!,
      Object.fromEntries(Object.entries(columns).filter(([, value]) => !isEmpty(value))),
    )

  /** Takes a position; its address only where none was written. */
  function place(jwd = '', at = '') {
    const [lng, lat, ...more] = jwd.split(',')
    if (position) fillIn({ [position]: jwd })
    if (lng && lat && !more.length) fillIn(definition.placedAt?.(lng, lat) ?? {})
    if (address && !/\S/.test(`${record.value![address] ?? ''}`)) fillIn({ [address]: at })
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

  async function load() {
    failed.value = false
    if (isNew) {
      await presetArea()
      record.value ??= {}
    } else {
      const loaded = await loadArchive(definition, id)
      if (!loaded) return (failed.value = true)
      const { archive, photos, videos } = loaded
      record.value = { ...archive }
      files.value = { ...newFinding(), photos, videos }
      areaOpen.value = false
    }

    const object = mapObject.get()?.obj
    if (object) {
      const stored = { ...record.value }
      // What is described on the spot goes by this word until somebody names it.
      const mc = object.mc === '临时巡查' ? '' : object.mc
      // The map keeps the number of a subkind as it came; the lists of the form have numbers.
      const s_type = readId(String(object.s_type ?? ''))
      fillIn(definition.fromMap?.({ ...object, mc, s_type }) ?? {})
      place(object.jwd, object.address)
      // The map may have been drawn before the record was changed.
      fillIn(stored)
    }
    begun.value = content()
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
        return goOn(stored) || load()
      }
      const goesOn = back || entry.stepBack || entry.from === '/'
      if (!goesOn) return resume(kept)
      await unpark(kept)
      if (back?.place) place(`${back.place.jd},${back.place.wd}`, back.place.address)
    },
  })

  /** A new record that went out, if it has arrived as it was left. */
  async function findStored(kept: ParkedForm) {
    const record = kept.sendObj as unknown as Archive
    const found = await foundAgain(kept, plain({ record, files: filesOf(kept) }), {
      arrived: (sent) => findAlike(definition, sent),
    })
    return found && { ...record, ...found }
  }

  /** Goes on with what a killed browser left; somebody may have changed the record since. */
  async function resume(kept: ParkedForm) {
    if (!isNew) await load()
    const now = { record: record.value, files: files.value, begun: begun.value }
    await unpark(kept)
    if (now.record) {
      const [recordBefore, filesBefore] = JSON.parse(kept.begun!) as [Draft, Finding]
      const written = Object.entries(kept.sendObj).filter(
        ([field, value]) => JSON.stringify(value) !== JSON.stringify(recordBefore[field]),
      )
      record.value = { ...now.record, ...Object.fromEntries(written) }
      files.value = joinFindings(now.files, files.value, filesBefore)
      begun.value = now.begun
    }
    failed.value = false
    void notice('已恢复上次未保存的内容')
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
