/*
 * Lets the end of a kept patrol fail in three ways and checks that its answers and parts survive.
 */
import { expect, test, vi } from 'vitest'
import { Lost } from '@/common/asking/submit'
import { sharedDraft } from '@/common/asking/useDraft'
import { watchHandover } from '@/common/moving/watchHandover'
import { completes } from '@/three_years/keys'
import { keepPatrol, sendEnd, type Unfinished } from './unfinished'

const lost = new Lost(() => {})

// Only a loss while online leaves 'perhaps', since the end may have arrived; the others restore
// the earlier state.
test.each([
  ['was refused', 'refused', true, undefined],
  ['got lost', lost, true, 'perhaps'],
  ['met no network', lost, false, undefined],
] as const)('a patrol whose end %s goes on with all it has', async (_, fate, onLine, ended) => {
  vi.stubGlobal('navigator', { onLine })
  let patrol: Unfinished | undefined
  await watchHandover(async () => {
    // Has to precede `keepPatrol`, which copies the values of the stores into `parts` at that
    // moment.
    completes.set(7)
    keepPatrol({ id: 3, b_type: 'jxmd' }, { inspection: 5, answered: 20 })
    expect(await sendEnd(5, async () => fate, '/trouble_list')).toBeUndefined()
    patrol = sharedDraft<Unfinished[]>('patrols').get()?.[0]
  })
  expect(patrol).toMatchObject({ inspection: 5, answered: 20, parts: { completes: 7 } })
  expect(patrol?.ended).toBe(ended)
})
