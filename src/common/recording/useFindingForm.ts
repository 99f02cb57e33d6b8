// A form that records a finding: it begins with what is stored, tells what is missing, and keeps what was
// written on the phone until the backend has accepted it.
import { computed, nextTick, ref, watch, type Ref } from 'vue'
import { inTime } from '../asking/inTime'
import { noteKnown, type Known } from '../asking/newSince'
import type { Fate } from '../asking/submit'
import { foundAgain, sendOnce, type Search, type Sending } from '../asking/sendOnce'
import { useDraft } from '../asking/useDraft'
import { tellAndLeave, useSave, type Answer } from '../asking/useSave'
import { coverSave, waitFor } from '../asking/waitFor'
import { useCheck, type Fault } from '../choosing/useCheck'
import { useEntry } from '../moving/navigation'
import { confirm, notice, say } from '../showing/notices'
import { noteRecorded } from '../showing/recorded'
import {
  hasVoice,
  isLocal,
  joinFindings,
  newFinding,
  othersJoined,
  renew,
  replacesOthers,
  type Finding,
  type StoredFile,
  type Voice,
} from './finding'
import { isStoredAs, mediaPaths } from './findingFields'
import { packFinding, unpackFinding } from './packFinding'
import { untilFree } from './untilFree'
import { takeOut, writingSpeech, type UploadTarget } from './uploads'

type Saved = object | number | true

type Sends<Form> =
  | {
      /** A further save takes the place of the first, always. */
      arrived: 'replaced'
      /** Sends it. Nothing means that it was not accepted, and that the user has been told. */
      send: (form: Form, further: boolean) => Promise<Answer>
      known?: undefined
      mayRepeat?: undefined
      found?: undefined
    }
  | {
      /** `further`: as another record beside the one that has arrived, or may have. */
      send: (form: Form, further: boolean) => Promise<Fate<Saved>>
      /** Whether it has arrived as it was sent: see `sendOnce`. `as` is what the user had decided. */
      arrived: (
        sent: Form,
        known?: Known,
        as?: string,
      ) => ReturnType<NonNullable<Search<Form, Saved>['arrived']>>
      /** Where an earlier record may read the same: those that there are before it is sent. */
      known?: (form: Form) => Promise<Known | undefined>
      /** Whether one may: without a photo, whose path is like no other, unless given. */
      mayRepeat?: (form: Form) => boolean
      /** Notes in the form which record was found: what is changed from then on belongs to it. */
      found?: (form: Form, found: Saved) => unknown
    }

type Options<Form extends Finding, Stored> = Sends<Form> & {
  /** Names what is written, like "hazard 5 77": the draft is found by it. Without one there is no form. */
  record: string | undefined
  /**
   * Asks for what is stored, without a waiting dialog. Null means that there is nothing, undefined
   * that there is no network, 'refused' that the backend doesn't tell. Without it every form makes a
   * new record.
   */
  load?: () => Promise<Stored | null | undefined | 'refused'>
  /**
   * There is a record for sure: the form waits for it, null counts as refused, and nothing as missing before it is
   * known.
   */
  exists?: boolean
  /** Fields that belong together: where the user has changed one, nobody else's word for another joins it. */
  groups?: (keyof Form)[][]
  /** What the form holds for a stored record, or for none. */
  begin: (stored: Stored | null) => Form
  /**
   * Deletes a stored recording, where a save without one would keep it. Answers whether that is done, or
   * nothing while nobody knows.
   */
  deleteVoice?: (path: string) => Promise<boolean | undefined>
  /** Whether what was written last time can still be sent: otherwise the form begins anew. */
  holds?: (written: Form) => boolean
  /** Loads what `faults` has to know, unless it is there; answers whether the form can be checked. */
  prepare?: () => Promise<boolean>
  /** What keeps the form from being sent. */
  faults: (form: Form) => Fault[]
  /** Where photos and videos of a form that is back are sent again, if not where those of patrols go. */
  target?: UploadTarget
  /** Brings what goes ahead of it, as often as need be, like a recording whose path it carries. */
  ahead?: (form: Form) => Promise<boolean>
  /** What the user has decided by the button that saves. */
  as?: () => string
  /** Names a new record once it is stored: what is changed from then on belongs to it. */
  storedAs?: (form: Form) => string
  /** Sends what belongs to the record, as soon as it is stored: it must not get lost. */
  follows?: (form: Form) => unknown
  /** Tells whoever opens the form again that it has arrived, and leads on from there. */
  foundAgain?: (form: Form) => unknown
  /** Goes on after that while the user is at the form: with "保存成功" and a step back unless given. */
  sent?: (saved: unknown) => unknown
}

interface OnItsWay extends Sending {
  /** A stored recording that was taken out, until the backend knows: saving alone would keep it. */
  undeleted?: Voice
}

export type FindingForm = ReturnType<typeof useFindingForm<Finding>>

export function useFindingForm<Form extends Finding, Stored extends object = object>(
  options: Options<Form, Stored>,
) {
  const { record, exists = false, begin, faults } = options
  const { deleteVoice = async () => true, sent = tellAndLeave } = options
  const { known, found, mayRepeat = (form: Form) => !mediaPaths(form).length } = options
  async function load() {
    const found = options.load ? await options.load() : null
    return found === null && exists ? 'refused' : found
  }
  /**
   * Undefined until it is known what is stored, since a late reply would replace what was typed;
   * null when there is nothing to write about.
   */
  const form = ref() as Ref<(Form & OnItsWay) | null | undefined>
  /** It did not come; the form can be asked for again. */
  const failed = ref(false)
  /** The form as it was stored when the backend told that last, or as it was saved since; as JSON. */
  const stored = ref(JSON.stringify(begin(null)))
  /** This phone has saved it since the backend told anything. */
  let own = false
  /** What went out over a stored record without being accepted; as JSON. It may have arrived. */
  const lost = ref<string>()
  /** Something that was not accepted last time is back. */
  const resumed = ref(false)
  const changed = computed(() => !!form.value && JSON.stringify(form.value) !== stored.value)
  /** Whether the form takes account of what is stored now. */
  let current = false

  const draft = useDraft(
    () =>
      changed.value
        ? { form: packFinding(form.value!), stored: stored.value, own, lost: lost.value }
        : undefined,
    record,
  )

  /** What is sent of the form. */
  interface Content {
    form: Form
    /** What the user has decided by the button that saves. */
    as?: string
  }
  const contentOf = (packed: Form & OnItsWay): Form => ({ ...packed, tried: undefined })
  /** What there was before a new record, as far as that is known. */
  let there: ReturnType<typeof noteKnown> | undefined
  const searchFor = (written: Form): Search<Content, Saved> => ({
    arrived: async ({ form, as }, known) =>
      options.arrived === 'replaced' ? options.arrived : options.arrived(form, known, as),
    known: known && (() => there?.() ?? (mayRepeat(written) ? undefined : [])),
    found: found && ((record) => found(written, record)),
  })

  /** What others can have changed of it. What the phone has saved itself comes back in other words. */
  const told = (one: Form) =>
    JSON.stringify(
      own
        ? [one.text, mediaPaths(one)]
        : {
            ...one,
            // Without a recording there may be a length or not.
            voice: one.voice.url,
            photos: one.photos.map(({ path, caption }) => [path, caption]),
            videos: one.videos.map(({ path }) => path),
          },
    )

  /** Takes in what is stored now. Answers whether somebody has changed it meanwhile: then the user has been told. */
  function join(found: Stored | null) {
    const now = begin(found)
    const sent = lost.value && (JSON.parse(lost.value) as Form)
    const arrived = !!sent && isStoredAs(now, sent)
    const [written, before] = [form.value!, arrived ? sent : (JSON.parse(stored.value) as Form)]
    own ||= arrived
    stored.value = JSON.stringify(now)
    current = true
    if (!found) return false
    const shown = told(written)
    renew(written, joinFindings(now, written, before, options.groups))
    const joined = told(written) !== shown
    own = false
    // What an earlier try has sent stands there by now: nothing of it is left to submit.
    if (exists && JSON.stringify(contentOf(written)) === stored.value) written.tried = undefined
    if (joined) void notice(othersJoined)
    return joined
  }

  /** The request whose answer may still join the form. */
  let awaited: ReturnType<typeof load> | undefined
  async function joinLater(loading: NonNullable<typeof awaited>) {
    awaited = loading
    const found = await loading
    await untilFree(() => saving.value)
    if (awaited !== loading || current || !form.value) return
    if (found === undefined || found === 'refused') return
    join(found)
    resumed.value &&= changed.value
  }

  async function arrive() {
    if (!record) return (form.value = null)
    let kept = draft.take(({ form }) => !options.holds || options.holds(form))
    const sent = kept?.form.tried?.sent as Content | undefined
    const content = sent && { ...sent, form: contentOf(kept!.form) }
    const tell = options.foundAgain && (() => options.foundAgain!(kept!.form))
    if (content && (await foundAgain(kept!.form, content, searchFor(kept!.form), tell))) {
      options.follows?.(kept!.form)
      draft.drop()
      kept = undefined
    }
    const loading = load()
    const written = kept && (await unpackFinding(kept.form, options.target))
    const now = written ? undefined : await waitFor(exists ? loading : inTime(loading))
    const isKnown = now !== undefined && now !== 'refused'
    failed.value = exists && !written && !isKnown
    if (failed.value) return
    const begun = begin(isKnown ? now : null)
    stored.value = kept?.stored ?? JSON.stringify(begun)
    own = !!kept?.own
    lost.value = kept?.lost
    current = isKnown
    form.value = written ?? begun
    resumed.value = changed.value
    if (!isKnown) void joinLater(loading)
  }
  watch(
    () => form.value && mayRepeat(form.value) && form.value,
    (written) => {
      if (known && written) there = noteKnown(() => known(written))
    },
  )
  useEntry({
    // It has stayed as it was when the user comes back from a screen that belongs to it.
    enter: ({ returning }) => (returning && form.value) || arrive(),
    leave: ({ below }) => changed.value && !below && tellKept(),
  })

  let onItsWay = false
  async function tellKept() {
    const kept = await draft.lasts()
    if (kept && onItsWay) return void notice('正在提交，没有成功的话内容会保留')
    void notice(kept ? '未提交的内容已保留' : '手机存储已满，关闭应用后未提交的内容会丢失')
  }

  /** Answers whether the form can be saved without a recording that was taken out of it. */
  async function removeVoice(voice: Voice) {
    const written = form.value!
    if (!voice.url) return true
    written.undeleted = voice
    const deleted = await deleteVoice(voice.url)
    if (deleted === undefined) return false
    written.undeleted = undefined
    // An answer that is still on its way may tell of it.
    awaited = undefined
    const before = JSON.parse(stored.value) as Form
    // By now the stored record has none either: there is nothing left to send.
    if (deleted && options.deleteVoice && before.voice.url === voice.url)
      stored.value = JSON.stringify({ ...before, voice: newFinding().voice })
    // The backend keeps it, unless another one takes its place.
    if (deleted || hasVoice(written)) return true
    written.voice = voice
    return false
  }

  /** Whether the form can be sent without overwriting something unseen; else the user is told. */
  async function isComplete() {
    const { undeleted } = form.value!
    if (undeleted && !(await removeVoice(undeleted))) return false
    if (current) return true
    awaited = undefined
    const found = await waitFor(load())
    if (found === undefined) return false
    if (found === 'refused') return confirm(replacesOthers)
    return !join(found)
  }

  /** Until a save has waited for them, photos, videos and speech on their way count as if they had arrived. */
  const waited = ref(false)
  const expected = <File extends StoredFile>(files: File[]) =>
    files.map((file) => ({ ...file, path: file.path.replace(/^blob:/, '') }))
  const spoken = <Spoken extends Finding>(one: Spoken): Spoken => ({
    ...one,
    text: one.text || '…',
    voice: hasVoice(one) ? one.voice : { url: '…', label: '' },
    further: one.further && spoken(one.further),
  })
  function faultsNow() {
    const written = form.value
    if (!written || waited.value) return written ? faults(written) : []
    const [photos, videos] = [expected(written.photos), expected(written.videos)]
    const whole = { ...written, photos, videos }
    return faults(writingSpeech() ? spoken(whole) : whole)
  }
  const check = useCheck(faultsNow, say, () => (form.value ? faults(begin(null)) : []))

  async function passes(again: boolean) {
    if (!again && options.prepare && !(await options.prepare())) return false
    waited.value = again
    // Of a record that exists nothing is missing that is only not known yet.
    return (exists && !current) || check.passes()
  }

  async function deliver(written: Form & OnItsWay) {
    if (options.ahead && !(await options.ahead(written))) return
    if (options.arrived === 'replaced') return options.send(written, false)
    const { send } = options
    const content = { form: contentOf(packFinding(written)), as: options.as?.() }
    return sendOnce(written, content, (further) => send(written, further), searchFor(written))
  }

  const { save, saving } = useSave(
    async () => {
      // By now nothing more will come.
      waited.value = true
      if (!(await isComplete()) || !(await check.passes())) return
      const written = form.value!
      const { text, photos, videos } = JSON.parse(JSON.stringify(written)) as Form
      // While a new record is on its way, whoever opens the form again begins another one.
      onItsWay = true
      if (options.load) lost.value = JSON.stringify(contentOf(packFinding(written)))
      const sending = options.load ? deliver(written) : draft.sending(deliver(written))
      const saved = await sending.finally(() => (onItsWay = false))
      if (!saved) return
      const following = options.follows?.(written)
      noteRecorded()
      if (form.value === written) {
        draft.drop(options.storedAs?.(written))
        // What was written since is still to be sent.
        stored.value = JSON.stringify({ ...written, text, photos, videos })
        own = current = true
        lost.value = undefined
        resumed.value = false
        // By now the form holds another record.
      } else if (!options.load) draft.drop()
      await Promise.resolve(following).finally(coverSave())
      return saved
    },
    sent,
    passes,
  )

  return {
    form,
    failed,
    resumed,
    check,
    save,
    /** Goes on after a recording was taken out of the form. */
    removeVoice,
    /** Fills in what comes late and not from the user: by itself that is nothing to keep. */
    fillIn(change: (form: Form) => unknown) {
      const beginning = JSON.parse(stored.value) as Form
      change(beginning)
      stored.value = JSON.stringify(beginning)
      if (form.value) change(form.value)
    },
    /** Begins anew with what is stored, and with what was written since. */
    reload: arrive,

    /** Goes back to what is stored. */
    async discard() {
      if (!(await confirm({ message: '确定放弃恢复的内容？', yes: '放弃' }))) return
      for (const files of [form.value!.photos, form.value!.videos])
        files.filter(isLocal).forEach((file) => takeOut(files, file))
      form.value = undefined
      // The draft goes with it.
      await nextTick()
      await arrive()
    },
  }
}
