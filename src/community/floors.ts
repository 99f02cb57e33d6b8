// The flats of a house by floor, in the order in which they came.
import { listIn } from '@/common/asking/listIn'
import type { Flat } from './records'

export interface Floor {
  name: string
  flats: Flat[]
}

export function floorsOf(flats: Flat[] | null | undefined): Floor[] {
  const floors = new Map<string, Flat[]>()
  for (const flat of listIn(flats)) {
    const name = `${flat.floor ?? ''}`
    floors.set(name, [...(floors.get(name) ?? []), flat])
  }
  return [...floors].map(([name, flats]) => ({ name, flats }))
}
