/*
 * Compares whole addresses from `routeAddress` for one route, so a changed parameter, order or
 * encoding fails the row of that app.
 */
import { expect, test } from 'vitest'
import { routeAddress } from './mapApps'

/**
 * Raw, the `#`, `&` and `|` of this name would cut or split the address.
 */
const route = {
  from: { name: '当前位置', lng: 106.63, lat: 29.72 },
  to: { name: '河街 1#&t=1|2', lng: 106.64, lat: 29.73 },
}
const settings = { source: 'a b', tencentKey: 'K&Y', systemMap: 'https://map.example/' }
const start = encodeURIComponent('当前位置')
/**
 * Written out, so that this expectation doesn't lean on the encoder the code uses.
 */
const end = '%E6%B2%B3%E8%A1%97%201%23%26t%3D1%7C2'
const plan = `sid=&slat=29.72&slon=106.63&sname=${start}&did=&dlat=29.73&dlon=106.64&dname=${end}&dev=0&t=0`

// Only `bd` shifts the points: latitude 29.72 becomes 29.725718, cut to six digits.
test.each([
  ['gd', false, `amapuri://route/plan/?${plan}`],
  ['gd', true, `iosamap://path?sourceApplication=applicationName&${plan}`],
  [
    'bd',
    false,
    `baidumap://map/direction?origin=name:${start}%7Clatlng:29.725718,106.636561` +
      `&destination=name:${end}%7Clatlng:29.735835,106.646525&coord_type=bd09ll&target=1&src=a%20b`,
  ],
  [
    'tx',
    false,
    `qqmap://map/routeplan?type=drive&from=${start}&fromcoord=29.72,106.63` +
      `&to=${end}&tocoord=29.73,106.64&referer=K%26Y`,
  ],
  ['pg', true, `https://map.example/?saddr=${start}&daddr=${end}`],
] as const)('the route for %s, iOS %s', (code, iOS, address) => {
  expect(routeAddress(code, iOS, route, settings)).toBe(address)
})
