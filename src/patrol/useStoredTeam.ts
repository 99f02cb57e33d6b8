// The people and tasks that belong to an inspection already, as its check list shows and changes them.
import { computed, reactive, ref, shallowRef, watch } from 'vue'
import type { AskOptions } from '@/common/asking/ask'
import {
  askOffer,
  choosePeople,
  readPeople,
  type Offer,
  type PeopleForm,
  type Team,
} from '@/common/choosing/people'
import { askTasks, chooseTasks, namedTasks } from '@/common/choosing/specialTasks'
import { user } from '@/common/user'
import { attached, personToken, type TaskGroup } from '@/common/words/tokens'
import { chosenPeople, chosenTasks, type PatrolTeam } from './keys'
import { peopleLines } from './TeamCard.vue'

/** Asked before anybody needs it. */
const ahead = { wait: false, broken: 'silent' } as const

/**
 * Lacks `registers`, which needs the id of the inspection; changePeople adds it.
 */
const form: Omit<PeopleForm, 'registers'> = {
  // One flag per register. A person with isxiaoqu 0 and lev 1 gives [true, true, false, false];
  // with lev 2 the third is true as well.
  shows: ({ lev, levs, fid, isxiaoqu }) => [
    isxiaoqu === 0,
    lev === 1 || lev === 2 || (levs === 100 && (fid === 1 || lev === 0)),
    lev === 2,
    isxiaoqu === 1,
  ],
  types: () => [false, true, true, true],
  typedFirst: true,
  countsTyped: true,
}

/** `settled`: the tasks that the inspection was made for can't be changed any more. */
export function useStoredTeam(inspection: number | undefined, settled: boolean) {
  /** Something was chosen that isn't saved yet. */
  const changed = ref(false)

  // --- People ---

  const kept = chosenPeople.get()
  // Begins with the kept draft if there is one. The watcher below writes each change back, so the
  // object is changed in place and not replaced.
  const team = reactive<Team>({
    people: kept ? readPeople(kept.personchuan, kept.allid) : [],
    headCount: kept?.number,
  })
  // Reads the team anew at each call, so the computed lines and `named` follow every change of it.
  const names = (level: number) =>
    team.people.filter(({ lev }) => lev === level).map(({ username }) => username)

  const offer = shallowRef<Offer>()
  /** Tells whether it is known who takes part: a save without that would take them all out. */
  async function loadPeople(options?: AskOptions): Promise<boolean> {
    // Once an offer is held, this asks nothing and the answer is true at once.
    const reply = offer.value ? undefined : await askOffer(inspection, options)
    // Looks again after the wait, because two calls may overlap. The first reply wins; a later one
    // would overwrite a team that the user may have changed by then.
    if (reply && !offer.value) {
      offer.value = reply
      const others = (reply.two ?? []).filter(({ userId }) => String(userId) !== user.id)
      // A kept draft goes before the stored team. Otherwise the user is left out of the count too:
      // three people in `two`, the user among them, give a headCount of 2.
      if (!kept) Object.assign(team, { people: others.map(attached), headCount: others.length })
    }
    return !!offer.value
  }

  async function changePeople() {
    if (!(await loadPeople())) return
    // Taken as text because the team is one object that changes in place; a reference would equal
    // itself afterwards.
    const before = JSON.stringify(team)
    await choosePeople(team, offer as typeof offer & { value: Offer }, {
      ...form,
      registers: () => ({ patrolTroubleshootId: inspection, type: 0 }),
    })
    // Once true it stays true, even if a later choice restores the first team.
    changed.value ||= JSON.stringify(team) !== before
  }

  // The screen is built anew after each hazard that is recorded.
  watch(team, ({ people, headCount }) =>
    chosenPeople.set({
      qujiname: names(0),
      jiedaoname: names(1),
      shequname: names(2),
      allid: people.flatMap(({ id, created }) => id ?? created ?? []),
      personchuan: people.map(personToken),
      number: headCount,
    }),
  )

  // --- Tasks ---

  const groups = shallowRef<TaskGroup[]>([])
  const fixed = ref(false)
  const tasks = reactive({
    zhuanname: chosenTasks.groups.get()?.join() ?? '',
    juname: chosenTasks.tasks.get()?.join() ?? '',
    renwuchuan: chosenTasks.token.get() ?? '',
  })

  function takeTasks(chosen: TaskGroup[]) {
    // Has to come before the token is stored below, which is read from `tasks`.
    Object.assign(tasks, namedTasks(chosen))
    chosenTasks.groups.set(chosen.map(({ name }) => name))
    chosenTasks.tasks.set(chosen.flatMap(({ list }) => list.map(({ name }) => name)))
    chosenTasks.token.set(tasks.renwuchuan)
  }

  async function loadTasks() {
    const reply = await askTasks(inspection, ahead)
    if (!reply) return
    const { task, task1 } = reply
    groups.value = task ?? []
    // Both are needed: a settled inspection that has no tasks yet can still be given some.
    fixed.value = settled && !!task1?.length
    // Tasks that were chosen before the reply, or kept from an earlier visit, stay. Taking the
    // stored ones doesn't count as a change.
    if (task1?.length && !tasks.renwuchuan) takeTasks(task1)
  }

  async function changeTasks() {
    const choice = await chooseTasks(groups.value, tasks.renwuchuan)
    if (!choice) return
    takeTasks(choice.tasks)
    changed.value = true
  }

  if (inspection) {
    void loadPeople(ahead)
    void loadTasks()
  }

  return {
    team,
    people: computed(() => peopleLines(names)),
    tasks,
    groups,
    changed,
    loadPeople,
    changePeople,
    changeTasks: computed(() => (fixed.value ? undefined : changeTasks)),

    /** What later screens show of it. */
    named: (): PatrolTeam => ({
      zhuanname: tasks.zhuanname,
      juname: tasks.juname,
      Districts: names(0).join(),
      Streets: names(1).join(),
      communitys: names(2).join(),
    }),
  }
}
