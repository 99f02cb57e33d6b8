import { expect, test } from 'vitest'
import { Lost } from '@/common/asking/submit'
import { sharedDraft } from '@/common/asking/useDraft'
import { watchHandover } from '@/common/moving/watchHandover'
import { completes } from '@/three_years/keys'
import { keepPatrol, sendEnd, type Unfinished } from './unfinished'

test.each([
  ['was refused', 'refused', undefined],
  ['got lost', new Lost(() => {}), 'perhaps'],
] as const)('a patrol whose end %s goes on with all that belongs to it', async (_, fate, ended) => {
  let patrol: Unfinished | undefined
  await watchHandover(async () => {
    completes.set(7)
    keepPatrol({ id: 3, b_type: 'jxmd' }, { inspection: 5, answered: 20 })
    expect(await sendEnd(5, async () => fate, '/trouble_list')).toBeUndefined()
    patrol = sharedDraft<Unfinished[]>('patrols').get()?.[0]
  })
  expect(patrol).toMatchObject({ inspection: 5, answered: 20, parts: { completes: 7 } })
  expect(patrol?.ended).toBe(ended)
})
