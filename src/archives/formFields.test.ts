/*
 * Runs `formFaults` over four form definitions with the community open to choice, and compares the
 * messages and their order.
 */
import { expect, test } from 'vitest'
import { jxmd } from './definitions/jxmd'
import { jzw } from './definitions/jzw'
import { zdqy } from './definitions/zdqy'
import { zgf } from './definitions/zgf'
import { formFaults } from './formFields'

const texts = (definition: unknown, record: object) =>
  formFaults(definition as typeof jzw, record as never, true).map(({ text }) => text)

test.each([
  [
    jzw,
    '建筑名称必填 具体地址必填 层数必填 物管名称必选 大修基金必填 产权性质必选 消防情况必选 社区必选',
  ],
  [jxmd, '单位名称必填 类别必选 具体地址必填 负责人必填 联系电话必填 社区必选'],
  [zgf, '小区名称必选 具体地址必填 建筑面积必填 用途必选 承租人必填 承租人联系电话必填 社区必选'],
  [zdqy, '社区必选 名称必填 类别必选 具体地址必填'],
])('$kind asks for one field after the other', (definition, told) => {
  // With an empty record every required field is reported. The community closes the list except
  // for `zdqy`, where it comes first.
  expect(texts(definition, {}).join(' ')).toBe(told)
})

test('a department has no community; 0 is a number', () => {
  expect(texts(zdqy, { isbumen: 1 })[0]).toBe('名称必填')
  // A check for truthiness would report the floors as missing here.
  expect(texts(jzw, { floornum: 0 })).not.toContain('层数必填')
})
