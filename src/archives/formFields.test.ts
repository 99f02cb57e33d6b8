import { expect, test } from 'vitest'
import { jxmd } from './definitions/jxmd'
import { jzw } from './definitions/jzw'
import { zdqy } from './definitions/zdqy'
import { zgf } from './definitions/zgf'
import { firstMissing, idColumn, nameColumn, type Draft } from './formFields'

test.each([
  [
    jzw,
    '建筑名称必填 具体地址必填 层数必填 物管名称必选 大修基金必填 产权性质必选 消防情况必选 社区必选',
  ],
  [jxmd, '单位名称必填 类别必选 具体地址必填 负责人必填 联系电话必填 社区必选'],
  [zgf, '小区名称必选 具体地址必填 建筑面积必填 用途必选 承租人必填 承租人联系电话必填 社区必选'],
  [zdqy, '社区必选 名称必填 类别必选 具体地址必填'],
])('$kind asks for one field after the other', (definition, texts) => {
  const told: string[] = []
  const draft: Draft = {}
  for (;;) {
    // Each definition is of another record.
    const missing = firstMissing(definition as unknown as typeof jzw, draft, true)
    if (!missing) break
    told.push(missing.text)
    // Numbers are filled in, also 0.
    draft[nameColumn(missing.field)] = 0
    draft[idColumn(missing.field) ?? ''] = 0
  }
  expect(told.join(' ')).toBe(texts)
  expect(firstMissing(zdqy, { isbumen: 1 }, true)?.text).toBe('名称必填')
})
