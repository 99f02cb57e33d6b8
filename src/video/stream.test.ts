/*
 * Holds the rules for stream addresses as tables of input and expected result, one for reading a
 * camera's address, one for rewriting rtmp and one for choosing a player. The rows need no setup
 * and no order.
 */
import { expect, test } from 'vitest'
import { playable, playerFor, streamIn } from './stream'

// Of a repeated `id` the last one counts, hence 18. A query without `id` still gives an address,
// while no query gives undefined.
test.each([
  ['http://x/play?url=10.0.0.8&id=17', 'rtmp://10.0.0.8/live/17'],
  ['http://x/play?id=17&a=1&url=10.0.0.8:1935&id=18', 'rtmp://10.0.0.8:1935/live/18'],
  ['http://x/play?url=10.0.0.8', 'rtmp://10.0.0.8/live/'],
  ['http://x/play', undefined],
  [null, undefined],
])('the camera at %s sends its picture to %s', (address, stream) => {
  expect(streamIn(address)).toBe(stream)
})

// {host} takes the server without its port 1935, so the pattern's 8443 stands alone. In the last
// row rtmp occurs inside a query, which must not be rewritten.
test.each([
  [
    'rtmp://10.0.0.8:1935/live/17',
    'https://{host}:8443{path}.flv',
    'https://10.0.0.8:8443/live/17.flv',
  ],
  ['rtmp://10.0.0.8/live/17?key=a', '{path}.m3u8', '/live/17.m3u8'],
  ['rtmp://10.0.0.8/live/17', '', 'rtmp://10.0.0.8/live/17'],
  ['https://a/live/17.flv?x=rtmp://b/c', '{path}', 'https://a/live/17.flv?x=rtmp://b/c'],
])('%s by %s is %s', (address, pattern, known) => {
  expect(playable(address, pattern)).toBe(known)
})

// The scheme is checked before the ending; wss counts as flv even without one.
test.each([
  ['/live/17.m3u8?a=1', 'hls'],
  ['https://a/live/17.flv', 'flv'],
  ['wss://a/live/17', 'flv'],
  ['http://a/17.mp4', 'film'],
  ['rtmp://a/live/17', undefined],
  ['javascript:alert(1)', undefined],
  ['data:text/html,x', undefined],
  ['blob:http://a/1', undefined],
])('%s is played as %s', (address, player) => {
  expect(playerFor(address)).toBe(player)
})
