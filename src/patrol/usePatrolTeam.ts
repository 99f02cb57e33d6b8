// The people and special tasks of a patrol: chosen above its check list, read by the screens after it.
import { reactive, shallowRef, watch } from 'vue'
import {
  askOffer,
  choosePeople,
  readPeople,
  type Offer,
  type PeopleForm,
  type Team,
} from '@/common/choosing/people'
import { askTasks, chooseTasks, expertTask, namedTasks } from '@/common/choosing/specialTasks'
import { notice } from '@/common/showing/notices'
import { drop, saved } from '@/common/store'
import { isTyped, namesOf, personToken, type TaskGroup } from '@/common/words/tokens'
import { expertService, patrolTeam, type PatrolObject } from './keys'

/** The lists last loaded: equipment is patrolled without a network too. */
const keptPeople = saved.json<Offer>('_doc/sbss_listry.json')
const keptTasks = saved.json<TaskGroup[]>('_doc/sbss_listzxrw.json')

/**
 * Each function gives four entries, one for each of the levels 0 to 3 that store() sorts names by.
 * With isxiaoqu 0, lev 2 and levs 2, `shows` gives true, true, true, false.
 */
const levels: Pick<PeopleForm, 'shows' | 'types'> = {
  shows: ({ lev, levs, fid, isxiaoqu }) => [
    isxiaoqu === 0,
    lev === 1 || lev === 2 || (levs === 100 && (fid === 1 || lev === 0)),
    lev === 2 && levs !== 1 && levs !== 100,
    isxiaoqu === 1,
  ],
  types: () => [false, true, true, true],
}

/** `inspection` is asked for when it is needed: it may not exist yet. */
export function usePatrolTeam(
  object: PatrolObject | undefined,
  inspection: () => number | undefined,
) {
  // Read once, to restore what an earlier screen stored. store() keeps picked and typed people in
  // separate lists, so both are joined again here. A head count of 0 becomes undefined, and
  // store() turns that back into 0.
  const stored = patrolTeam.get() ?? {}
  const team = reactive<Team>({
    people: readPeople(
      [...(stored.commonPersonnel ?? []), ...(stored.commonPersonnelText ?? [])],
      stored.personnel ?? [],
    ),
    headCount: stored.personnum || undefined,
  })
  const tasks = reactive({
    zhuanname: stored.zhuanname ?? '',
    juname: stored.juname ?? '',
    renwuchuan: stored.renwuchuan ?? '',
  })

  // Rewrites the whole record from `team` and `tasks`, with the names of each level both as a list
  // and joined by commas. The inspection is looked up on each call and stored as 0 while there is
  // none.
  function store() {
    const { people, headCount = 0 } = team
    const [District, Street, community, residential] = [0, 1, 2, 3].map((level) =>
      namesOf(people, level),
    ) as [string[], string[], string[], string[]]
    // Someone with neither `id` nor `created` adds nothing to `personnel`, because flatMap
    // flattens the empty list away, but still has a token in one of the two lists below.
    const picked = people.filter((one) => !isTyped(one))
    patrolTeam.set({
      patrolTroubleshootId: inspection() ?? 0,
      patrolData_dx: object?.dwMc,
      patrolData_lb: object?.s_type_mc,
      ...tasks,
      Districts: District.join(),
      Streets: Street.join(),
      communitys: community.join(),
      residentials: residential.join(),
      District,
      Street,
      community,
      residential,
      personnel: people.flatMap(({ id, created }) => id ?? created ?? []),
      commonPersonnel: picked.map(personToken),
      commonPersonnelText: people.filter(isTyped).map(personToken),
      personnum: headCount,
      router: '/community_list',
    })
  }
  // Each tap, since the phone may end the client while it is in the background.
  watch([team, tasks], store)

  // A kept list lets the choice open at once while a fresh one loads silently. Without one the
  // load is awaited, and if it fails nothing opens. The ref itself is handed on, not its value, so
  // a late reply still reaches whoever reads it.
  const offer = shallowRef(keptPeople.get())
  async function changePeople() {
    if (!object) return notice('请先选择巡查对象!')
    const known = !!offer.value
    const asked = askOffer(inspection(), { wait: !known, broken: known ? 'silent' : 'notice' })
    const loaded = asked.then((reply) => {
      if (!reply) return
      offer.value = reply
      keptPeople.set(reply)
    })
    if (!known) await loaded
    if (!offer.value) return
    await choosePeople(team, offer as typeof offer & { value: Offer }, {
      ...levels,
      live: true,
      // Type 0 goes with an object that has an id, 1 with one that has none.
      registers: () => ({ patrolTroubleshootId: inspection(), type: object.id ? 0 : 1 }),
    })
  }

  const groups = shallowRef(keptTasks.get() ?? [])
  // A failed load leaves the kept groups in place, but a reply without `task` empties them, in the
  // store too.
  async function loadTasks() {
    const reply = await askTasks(undefined, { wait: false, broken: 'silent' })
    if (!reply) return
    groups.value = reply.task ?? []
    keptTasks.set(groups.value)
  }
  if (object) void loadTasks()

  async function changeTasks() {
    const form = { experts: ['出动专家(人次):'] }
    const choice = await chooseTasks(groups.value, tasks.renwuchuan, form)
    if (!choice) return
    // Assigning into the reactive object sets off the watcher, which stores the tasks.
    Object.assign(tasks, namedTasks(choice.tasks))
    // A given number of experts is stored as text. Without one, the expert entries are dropped
    // only if `juname`, just updated above, no longer lists the expert task; otherwise the earlier
    // entries stay.
    if (choice.experts) {
      expertService.due.set('2')
      expertService.experts.set(String(choice.experts[0]))
      expertService.service.set('1')
    } else if (!tasks.juname.split(',').includes(expertTask)) drop(...Object.values(expertService))
  }

  return { team, tasks, groups, changePeople, changeTasks }
}
