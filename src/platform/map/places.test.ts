/*
 * Feeds canned replies to the place lookups through a stubbed `fetch`, covering what they refuse
 * and what an address may look like.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { addressOf, near } from './places'

vi.mock('../settings', () => ({ settings: { map: { places: '', key: '' } }, rootOf: () => '' }))
afterEach(() => vi.unstubAllGlobals())

const here = { lng: 106.63, lat: 29.72 }
const answer = (text: string) => vi.stubGlobal('fetch', async () => new Response(text))

// The leading line break is trimmed, so `<` gives the page away; the JSON object does parse, but
// `near` wants an array.
test.each(['<html><body>Please sign in', '\n<!doctype html>', '{"code":500,"msg":"key"}'])(
  '%j is neither an address nor a list of places',
  async (text) => {
    answer(text)
    await expect(addressOf(here)).rejects.toThrow()
    await expect(near(here)).rejects.toThrow()
  },
)

test('an address is taken as it is, and may be unknown', async () => {
  answer('桥头路12号(3-1)\n')
  expect(await addressOf(here)).toBe('桥头路12号(3-1)')
  answer('')
  expect(await addressOf(here)).toBe('')
})
