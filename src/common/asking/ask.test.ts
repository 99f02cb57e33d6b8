import { expect, test, vi } from 'vitest'
import { exchange } from '@/platform/transfer'
import { shown } from '../showing/notices'
import { ask } from './ask'

vi.mock('@/platform/transfer', async (original) => ({
  ...(await original<object>()),
  exchange: vi.fn(),
}))

test('what a failure has told goes when the same request succeeds, not when another one does', async () => {
  const texts = () => shown.notices.map(({ text }) => text)
  const answer = (code: number, id: number) => {
    vi.mocked(exchange).mockResolvedValueOnce(JSON.stringify({ code, msg: `${id}未保存` }) as never)
    return ask('/save', { query: { id }, root: '', wait: false })
  }
  await answer(500, 1)
  await answer(200, 2)
  expect(texts()).toEqual(['1未保存'])
  await answer(200, 1)
  expect(texts()).toEqual([])
})
