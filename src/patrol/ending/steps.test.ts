/*
 * Pins how many screens a finished patrol steps back, depending on where it started and how it was
 * entered.
 */
import { expect, test } from 'vitest'
import { leaderSteps, signatureSteps } from './steps'

// How it was entered counts only from '/statistical_patrol1'; '/hard_detail' gives 4 regardless. A
// start without a measure of its own, or none, gives 3.
test.each([
  ['/index', undefined, 5],
  ['/statistical_patrol', 'tjym', 5],
  ['/statistical_patrol1', 'result', 5],
  ['/statistical_patrol1', 'edit', 5],
  ['/statistical_patrol1', 'tjym', 3],
  ['/statistical_patrol1', 'type_list', 4],
  ['/statistical_patrol1', undefined, 4],
  ['/hard_detail', 'edit', 4],
  ['/community_list', undefined, 5],
  ['/jdjc_wd', 'result', 3],
  [undefined, 'edit', 3],
] as const)('a patrol from %s, entered by %s, steps %i back', (from, entered, steps) => {
  expect(signatureSteps('/signature_be_list', from, entered)).toBe(steps)
  expect(signatureSteps('/signature_list', from, entered)).toBe(steps + 1)
})

test('a leader steps back over the list or map of the choice', () => {
  expect([leaderSteps('result'), leaderSteps('results'), leaderSteps('edit')]).toEqual([4, 5, 3])
})
