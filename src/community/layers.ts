// What the map of a residential community shows, one layer at a time. What can be tapped says what that does.
import { IconBuilding, IconPolygon, IconTool, IconTrees } from '@tabler/icons-vue'
import type { Component } from 'vue'
import { listIn } from '@/common/asking/listIn'
import { isEmpty } from '@/common/choosing/fields'
import type { Area } from '@/platform/map/board'
import type { Pin } from '@/platform/map/pins'
import { areaOf } from '@/platform/map/points'
import type { Building, Estate, Facility, PublicArea } from './records'
import { pointOf, shapeOf } from './shapes'

interface Tapped {
  tap?: () => unknown
}

/**
 * What a layer hands to the map. A layer fills pins or areas, and `scope` fills neither when the
 * estate has no usable shape.
 */
interface Drawn {
  pins?: (Pin & Tapped)[]
  areas?: (Area & Tapped)[]
}

/** What a tap on something opens. */
interface Ways {
  house: (one: Building) => unknown
  publicArea: (one: PublicArea) => unknown
  facility: (one: Facility) => unknown
}

const colour = '#E4C64F'

/** The first text that says something. */
const named = (...texts: unknown[]) => String(texts.find((text) => !isEmpty(text)) ?? '')

function scope(estate: Estate): Drawn {
  const shape = shapeOf(estate)
  if (!shape) return {}
  // A path is measured by `areaOf`, a circle by its radius with 3.14 for pi: 10 metres give
  // "314.00㎡". A circle stored without a radius arrives here with 0 and reads "0.00㎡".
  const size = 'path' in shape ? areaOf(shape.path) : 3.14 * shape.radius ** 2
  return { areas: [{ ...shape, colour, label: `${size.toFixed(2)}㎡` }] }
}

const houses = ({ building }: Estate, { house }: Ways): Drawn => ({
  pins: listIn(building).flatMap((one) => {
    // Without a position the house yields an empty array, which `flatMap` drops, so an unmeasured
    // house gets no pin.
    const at = pointOf(one)
    const look = { name: named(one.unit, '楼栋'), icon: IconBuilding, labelled: true }
    return at ? { id: one.id, ...look, ...at, tap: () => house(one) } : []
  }),
})

const publicAreas = ({ gq }: Estate, { publicArea }: Ways): Drawn => ({
  areas: listIn(gq).flatMap((one) => {
    // A path or a circle is spread into the area as it is; a public area without either is left
    // out.
    const shape = shapeOf(one)
    const label = named(one.name, '公区')
    return shape ? { ...shape, colour, label, tap: () => publicArea(one) } : []
  }),
})

const facilities = ({ sssb }: Estate, { facility }: Ways): Drawn => ({
  pins: listIn(sssb).flatMap((one) => {
    const at = pointOf(one)
    // The name comes first, then the type, then the general word, so a facility without a name
    // still has a label.
    const look = { name: named(one.name, one.type, '设施设备'), icon: IconTool, labelled: true }
    return at ? { id: one.id, ...look, ...at, tap: () => facility(one) } : []
  }),
})

/**
 * The keys are both the names of the layers and the source of `Layer`. `satisfies` checks each
 * entry but keeps the literal keys, which a plain annotation would widen to `string`.
 */
export const layers = {
  规模: { icon: IconPolygon, draw: scope },
  楼栋: { icon: IconBuilding, draw: houses },
  公区: { icon: IconTrees, draw: publicAreas },
  设施设备: { icon: IconTool, draw: facilities },
} satisfies Record<string, { icon: Component; draw: (estate: Estate, ways: Ways) => Drawn }>

export type Layer = keyof typeof layers
