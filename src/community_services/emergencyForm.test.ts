/*
 * Follows a stored length both ways: 3456 rounds to 35 tenths for the label, while the original
 * text is sent back unrounded.
 */
import { expect, test, vi } from 'vitest'
import { beginStep, writeStep } from './emergencyForm'

vi.mock('@/common/user', () => ({ user: { id: '501' } }))

test('a stored recording shows its length to a tenth of a second, and goes back with the whole', () => {
  const form = beginStep({ voice: { id: 1, path: '/a.amr', remark: '3456' } })
  expect(form.voice.label).toBe('3.5"')
  expect(writeStep(form, 5, 1).voiceDuration).toBe('3456')
})
