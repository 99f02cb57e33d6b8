// The map apps that can guide the user to a record, and the addresses that hand them the route.
import gcoord from 'gcoord'
import type { Point } from '@/platform/map'

export type MapAppCode = 'gd' | 'bd' | 'tx' | 'pg'

export interface Stop extends Point {
  name: string
}

export interface Route {
  from: Stop
  to: Stop
}

/** In the order in which they are offered, with their numbers in the App Store. */
export const mapApps: { code: MapAppCode; label: string; store: string; iOSOnly?: boolean }[] = [
  { code: 'gd', label: '高德地图', store: 'id461703208' },
  { code: 'bd', label: '百度地图', store: 'id452186370' },
  { code: 'tx', label: '腾讯地图', store: 'id481623196' },
  { code: 'pg', label: 'Apple地图', store: 'id915056765', iOSOnly: true },
]

/** What the settings say about them. */
export interface MapAppSettings {
  source: string
  tencentKey: string
  systemMap: string
}

/** Latitude before longitude, as all of them want it. */
const pair = ({ lat, lng }: Point) => `${lat},${lng}`

/** This app counts in a system of its own; positions of another one would end 900 m away. */
function bd({ name, lng, lat }: Stop) {
  const [x, y] = gcoord.transform([lng, lat], gcoord.GCJ02, gcoord.BD09)
  const place = pair({ lng: Number(x.toFixed(6)), lat: Number(y.toFixed(6)) })
  return `name:${encodeURIComponent(name)}%7Clatlng:${place}`
}

/** The address that opens a map app with the route. Names come from records: each is encoded by itself. */
export function routeAddress(
  code: MapAppCode,
  iOS: boolean,
  { from, to }: Route,
  { source, tencentKey, systemMap }: MapAppSettings,
): string {
  const [start, end] = [encodeURIComponent(from.name), encodeURIComponent(to.name)]
  switch (code) {
    case 'gd':
      return (
        (iOS ? 'iosamap://path?sourceApplication=applicationName&' : 'amapuri://route/plan/?') +
        `sid=&slat=${from.lat}&slon=${from.lng}&sname=${start}` +
        `&did=&dlat=${to.lat}&dlon=${to.lng}&dname=${end}&dev=0&t=0`
      )
    case 'bd':
      return (
        `baidumap://map/direction?origin=${bd(from)}&destination=${bd(to)}` +
        `&coord_type=bd09ll&target=1&src=${encodeURIComponent(source)}`
      )
    case 'tx':
      return (
        `qqmap://map/routeplan?type=drive&from=${start}&fromcoord=${pair(from)}` +
        `&to=${end}&tocoord=${pair(to)}&referer=${encodeURIComponent(tencentKey)}`
      )
    case 'pg':
      return `${systemMap}?saddr=${start}&daddr=${end}`
  }
}
