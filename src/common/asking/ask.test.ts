/*
 * Runs `ask` on replies handed over as raw text, so that reading, normalising and the success
 * check are the real ones and only the transfer is faked. Each reply is queued for a single call.
 * The last test also reads the shared list of shown notices.
 */
import { expect, test, vi } from 'vitest'
import { exchange } from '@/platform/transfer'
import { shown } from '../showing/notices'
import { ask, refusalOf, type AskOptions } from './ask'

// Everything but `exchange` stays real: `ask` recognises a broken transfer by `instanceof
// Failure`, which needs the actual class.
vi.mock('@/platform/transfer', async (original) => ({
  ...(await original<object>()),
  exchange: vi.fn(),
}))

/**
 * The empty `root` keeps `send` from needing `edition.host`; `options` comes last, so a case can
 * override any default.
 */
const reply = (body: object, options?: AskOptions) => {
  vi.mocked(exchange).mockResolvedValueOnce(JSON.stringify(body) as never)
  return ask<unknown>('/list', { root: '', wait: false, other: 'silent', ...options })
}

test('whichever way a backend writes its numbers and gaps, they come in one form', async () => {
  const row = {
    id: '12',
    dwid: 'S2',
    status: '3',
    isFinished: '0',
    cxbh: '100',
    flag: '0',
    name: '101',
    remark: null,
    isRectifica: null,
    isedit: '1',
    type: '3',
    zgfNumber: '0',
    xcNum: '',
    houseNumber: '12',
    officeTel: 5188123,
  }
  // `type` matches the numeric names, yet stays '3' because `asSent` names it; `status` has no
  // such exemption and becomes 3.
  const found = await reply({ code: '200', rows: [row] }, { asSent: 'type' })
  expect(found!.rows).toEqual([
    {
      id: 12,
      dwid: 'S2',
      status: 3,
      isFinished: 0,
      cxbh: 100,
      flag: 0,
      name: '101',
      isRectifica: null,
      // These two count only as numbers.
      isedit: '1',
      type: '3',
      zgfNumber: 0,
      xcNum: undefined,
      houseNumber: '12',
      officeTel: '5188123',
    },
  ])
  // What isn't known is not missing.
  expect(Object.entries((found!.rows as object[])[0]!)).toContainEqual(['remark', undefined])
})

// Only a short text that ends in 成功, give or take one character, counts as success. In 上传成功后才能保存
// more follows, so it is a real reason and is shown.
test.each([
  ['该对象已删除', '该对象已删除'],
  ['上传成功后才能保存', '上传成功后才能保存'],
  ['操作成功', '操作失败，请重试'],
  ['还原成功！', '操作失败，请重试'],
  ['success', '操作失败，请重试'],
  [undefined, '操作失败，请重试'],
])('what came to nothing is never told as a success: %s', (msg, told) =>
  expect(refusalOf({ msg })).toBe(told),
)

// 12345678901234833 lies beyond 2^53, so a plain number would be rounded; it has to arrive as
// text. The same digits inside a quoted name must not be touched.
test('an id keeps all its digits', async () => {
  const text = String.raw`{"code":200,"rows":[{"id":12345678901234833,"name":"\"1,12345678901234833","area":12.12345678901234567}]}`
  vi.mocked(exchange).mockResolvedValueOnce(text as never)
  const found = await ask<unknown>('/list', { root: '', wait: false })
  const [id, name] = ['12345678901234833', '"1,12345678901234833']
  expect(found!.rows).toEqual([{ id, name, area: 12.12345678901234567 }])
})

// With 'read', content outweighs an unusual code, but an empty list, a null or a sentence is no
// content. With 'saved' the code alone decides, even if rows came along.
test.each([
  ['read', { code: 1, rows: [{ id: 1 }] }, true],
  ['read', { code: 1, dw: [{ id: 1 }] }, true],
  ['read', { rows: [] }, true],
  ['read', { code: 500, msg: '没有权限', rows: null }, false],
  ['read', { code: 500, msg: '没有权限', rows: [] }, false],
  ['read', { code: 500, msg: '没有权限', rows: { list: null } }, false],
  ['read', { code: -1, rows: '店铺不存在' }, false],
  ['saved', { code: 500, msg: '没有保存', rows: [{ id: 1 }] }, false],
  ['saved', { code: 0 }, true],
] as const)('a route without a success code is %s: %o', async (ok, body, taken) => {
  expect(!!(await reply(body, { ok }))).toBe(taken)
})

// Notices are tied to path and query together: success for id 2 leaves the notice of id 1
// standing, and only id 1 itself clears it.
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
