// Drawn pictures in place of an inspector's photos, 800 × 600; each seed looks different.
import { group, lightOf, rect, type Scene, type Stroke } from './brush'
import { dice } from './dice'
import {
  exitSign,
  extinguishers,
  factoryHall,
  gasBottle,
  stairwell,
  switchboard,
} from './indoor_scenes'
import { shop } from './names'
import { nameOf } from './objects'
import { apartmentBlock, buildingSite, hydrant, shopFront } from './street_scenes'

const scenes: Record<string, (scene: Scene) => Stroke[]> = {
  shop: shopFront,
  block: apartmentBlock,
  stairwell,
  extinguisher: extinguishers,
  switchboard,
  exit: exitSign,
  hydrant,
  gas: gasBottle,
  site: buildingSite,
  hall: factoryHall,
}

export const photoKinds = Object.keys(scenes)

const lens =
  '<radialGradient id="shadow"><stop stop-color="#1d2430" stop-opacity=".34"/><stop offset="1" stop-color="#1d2430" stop-opacity="0"/></radialGradient>' +
  '<radialGradient id="lens" r=".75"><stop offset=".6" stop-opacity="0"/><stop offset="1" stop-color="#141a26" stop-opacity=".3"/></radialGradient>'

/** A photo whose seed is the id of an object shows that object's name. */
export function photo(kind: string, seed: number): string {
  const draw = scenes[kind] ?? shopFront
  const chance = dice(`${kind} ${seed}`)
  const name = nameOf(seed) ?? shop(chance, '桥头街').name
  const light = lightOf(seed)
  // Nobody holds a phone quite straight.
  const held = `translate(400 300) rotate(${chance.between(-1.3, 1.3).toFixed(2)}) scale(${chance.between(1.02, 1.08).toFixed(3)}) translate(-400 -300)`
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600" viewBox="0 0 800 600" font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif" text-anchor="middle">' +
    lens +
    group(draw({ chance, name }), { transform: held }) +
    rect(0, 0, 800, 600, light.tint, { opacity: light.strength }) +
    rect(0, 0, 800, 600, 'url(#lens)') +
    '</svg>'
  )
}
