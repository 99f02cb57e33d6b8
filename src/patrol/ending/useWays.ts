// Asks the user what is done about a hazard, and whatever that needs.
import { computed, shallowRef } from 'vue'
import { ask, quietly } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { prepareReceivers } from '@/common/choosing/receivers'
import { choose, chooseDueDay } from '@/common/choosing/sheets'
import { user } from '@/common/user'
import { choicesOf } from '@/common/words/codes'
import type { Way } from '../records/replies'
import { ways, type Hazard } from './hazards'
import type { useHazards } from './useHazards'

/** The ways that the backend offers; where it doesn't tell, those that the client knows. */
function useOfferedWays() {
  const offered = shallowRef(choicesOf('disposition'))
  const query = { userId: user.id }
  // Nothing waits for this reply: the known ways can be chosen meanwhile, and they stay if it
  // brings no list or an empty one.
  void ask<Way[]>('/partroInspection/selectDangerType', { query, ok: 'any', ...quietly }).then(
    (reply) => {
      const told = listIn(reply?.rows)
      if (told.length) offered.value = told.map(({ cxbh: id, name }) => ({ id, name }))
    },
  )
  // Sorting is stable, so 100, 101, 105 becomes 101, 100, 105. It works on a copy because sort
  // would otherwise reorder the stored list itself.
  const place = ({ id }: { id: number }) => (id === ways.onTheSpot ? 0 : 1)
  return computed(() => [...offered.value].sort((one, other) => place(one) - place(other)))
}

export function useWays({
  settle,
  setDeadline,
  setReceivers,
}: Pick<ReturnType<typeof useHazards>, 'settle' | 'setDeadline' | 'setReceivers'>) {
  const offered = useOfferedWays()
  const askForReceivers = prepareReceivers()
  // The deadline chosen last, shared by all hazards settled through this call and handed to the
  // next question.
  let day: string | undefined

  async function chooseDeadline(hazard: Hazard) {
    const chosen = await chooseDueDay(day)
    if (chosen) setDeadline(hazard, (day = chosen))
  }

  async function chooseReceivers(hazard: Hazard) {
    const chosen = await askForReceivers(hazard.yhPeopleList)
    // An empty list is an answer too and replaces the receivers; only a missing answer leaves them
    // alone.
    if (chosen) setReceivers(hazard, chosen)
  }

  async function chooseWay(hazard: Hazard) {
    const chosen = hazard.yhlbId
    const way = await choose({ title: '请选择类别', choices: offered.value, chosen })
    if (!way) return
    // The way that it has already keeps what belongs to it.
    const settled = way.id === hazard.yhlbId ? hazard : settle(hazard, way.id, way.name)
    // The follow-up needs the settled hazard, since its choice carries that hazard's way: after a
    // change from 100 to 105, the old object would send the receivers with type 100. The way is
    // already chosen by then, so leaving this question unanswered keeps it.
    if (way.id === ways.byDeadline) await chooseDeadline(settled)
    if (way.id === ways.handedOn) await chooseReceivers(settled)
  }

  return { chooseWay, chooseDeadline, chooseReceivers }
}
