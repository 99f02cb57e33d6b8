// Drawn pictures in place of an inspector's photos, 800 × 600; each seed looks different.
import { dice } from './dice'
import { shop as newShop } from './names'
import { nameOf } from './objects'
import { block } from './photos/block'
import { lightOf, rect, type Scene, type Stroke } from './photos/brush'
import { document } from './photos/document'
import { exit } from './photos/exit'
import { extinguisher } from './photos/extinguisher'
import { gas } from './photos/gas'
import { gauge } from './photos/gauge'
import { hall } from './photos/hall'
import { hydrant } from './photos/hydrant'
import { oldHouse } from './photos/oldHouse'
import { pumps } from './photos/pumps'
import { shop } from './photos/shop'
import { site } from './photos/site'
import { stairwell } from './photos/stairwell'
import { switchboard } from './photos/switchboard'

const scenes: Record<string, (scene: Scene) => Stroke[]> = {
  shop,
  block,
  stairwell,
  extinguisher,
  switchboard,
  exit,
  hydrant,
  gas,
  site,
  hall,
  oldHouse,
  gauge,
  document,
  pumps,
}

export const photoKinds = Object.keys(scenes)

const lens =
  '<radialGradient id="shadow"><stop stop-color="#1d2430" stop-opacity=".34"/><stop offset="1" stop-color="#1d2430" stop-opacity="0"/></radialGradient>' +
  '<radialGradient id="lens" r=".75"><stop offset=".6" stop-opacity="0"/><stop offset="1" stop-color="#141a26" stop-opacity=".3"/></radialGradient>'

/** A photo whose seed is the id of an object bears that object's name. */
export function photo(kind: string, seed: number): string {
  const chance = dice(`${kind} ${seed}`)
  const name = nameOf(seed) ?? newShop(chance, '桥头街').name
  const draw = scenes[kind] ?? shop
  const { tint, strength } = lightOf(seed)
  // Nobody holds a phone quite straight.
  const [turn, size] = [chance.between(-1.3, 1.3).toFixed(2), chance.between(1.02, 1.08).toFixed(3)]
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600" viewBox="0 0 800 600" font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif" text-anchor="middle">' +
    lens +
    `<g transform="translate(400 300) rotate(${turn}) scale(${size}) translate(-400 -300)">` +
    draw({ chance, name, seed }).join('') +
    '</g>' +
    rect(0, 0, 800, 600, tint, { opacity: strength }) +
    rect(0, 0, 800, 600, 'url(#lens)') +
    '</svg>'
  )
}

/** A name written with a finger, as the signature pad leaves it. */
export function signature(name: string): string {
  const chance = dice(name)
  const step = 480 / name.length
  const letters = [...name].map((letter, place) => {
    const [x, y] = [60 + (place + 0.5) * step, 230 + chance.between(-16, 16)]
    const turn = chance.between(-10, 6)
    return `<text transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${turn.toFixed(1)}) skewX(-14)">${letter}</text>`
  })
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" width="600" height="360" viewBox="0 0 600 360" text-anchor="middle" font-size="150" font-family="Xingkai SC,STXingkai,KaiTi,STKaiti,cursive">' +
    '<rect width="600" height="360" fill="#fff"/>' +
    letters.join('') +
    '</svg>'
  )
}
