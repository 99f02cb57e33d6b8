// A gas bottle beside a stove.
import type { Dice } from '../dice'
import {
  fade,
  line,
  oval,
  path,
  put,
  rect,
  shade,
  shadow,
  tiles,
  type Scene,
  type Stroke,
} from './brush'
import { carton } from './things'

const tins = ['#8f9aa1', '#4a7fa8', '#5d9a78', '#c9833f']

export function gas({ chance }: Scene): Stroke[] {
  const tile = chance.one(['#e9ece9', '#e3e9ee', '#f0e9dc', '#dfe8df'])
  const floor = chance.one(['#a98f77', '#9aa0a2', '#b5a48f'])
  const kitchen = [
    ...bench(chance),
    line('M212 232C230 180 330 210 352 250S430 250 474 246', '#d77f35', 9),
    put(210, 250, bottle(chance.one(tins)), 1.05),
    chance.chance(0.45) ? put(88, 300, bottle(chance.one(tins)), 0.84) : carton(30, 430, 96, 92),
  ]
  return [
    ...tiles(-50, -50, 900, 560, 76, tile),
    rect(-50, 506, 900, 170, floor),
    line(
      'M-50 560H850M60 506L-20 660M260 506L220 660M460 506L470 660M660 506L720 660',
      shade(floor, -0.12),
      3,
    ),
    chance.chance(0.5) ? kitchen.join('') : put(800, 0, kitchen, 1, true),
  ]
}

function bench(chance: Dice): Stroke[] {
  const front = chance.one(['#8f6f52', '#6f8791', '#d9d2c4'])
  const pot = chance.one(['#c9cfd2', '#b5473c', '#3f4347'])
  const steam =
    'M508 130c-12-16 12-26 0-44c-10-14 8-22 2-34M534 130c-12-16 12-26 0-44M558 130c-12-16 12-26 0-44c-10-14 8-22 2-34'
  return [
    rect(400, -50, 420, 90, '#c5cbce'),
    path('M400 40H820L760 84H460Z', '#aeb6ba'),
    rect(330, 262, 560, 34, '#dfe3e4'),
    rect(330, 262, 560, 10, '#f1f3f3'),
    rect(350, 296, 540, 214, front),
    path('M366 312h150v186H366zM530 312h150v186H530zM694 312h150v186H694z', shade(front, 0.1)),
    path('M498 384h8v44h-8zM540 384h8v44h-8zM704 384h8v44h-8z', '#e4e6e6'),
    rect(470, 226, 270, 36, '#5b6267', { rx: 5 }),
    path('M480 218h110v10H480zM620 218h110v10H620z', '#2d3034'),
    oval(520, 246, 9, 9, '#c9cdd0'),
    oval(690, 246, 9, 9, '#c9cdd0'),
    path('M476 218C480 180 486 176 488 160H584C586 176 590 180 594 218Z', pot),
    rect(472, 152, 128, 11, shade(pot, -0.15), { rx: 5 }),
    oval(536, 148, 10, 7, '#33373b'),
    chance.chance(0.7) ? line(steam, '#fff', 7, { opacity: 0.4 }) : '',
  ]
}

function bottle(colour: string): Stroke[] {
  const tin = `tin${colour.slice(1)}`
  return [
    fade(tin, shade(colour, 0.22), shade(colour, -0.28), true),
    shadow(0, 284, 100, 14),
    rect(-56, 262, 112, 20, shade(colour, -0.35), { rx: 4 }),
    rect(-74, 42, 148, 228, `url(#${tin})`, { rx: 34 }),
    rect(-74, 150, 148, 5, shade(colour, -0.2), { opacity: 0.6 }),
    path(
      'M-46 34V-12C-46-18-40-22-34-22H34C40-22 46-18 46-12V34H30V-4H-30V34Z',
      shade(colour, -0.2),
    ),
    rect(-9, 4, 18, 34, '#c9a64f'),
    rect(-22, -12, 44, 14, '#b8392f', { rx: 5 }),
    oval(20, 16, 12, 12, '#e5e7e7', { stroke: '#888', 'stroke-width': 2 }),
    rect(-54, 68, 15, 170, '#fff', { opacity: 0.22, rx: 7 }),
    path('M6 84L38 138H-26Z', '#f2c230', {
      stroke: '#333',
      'stroke-width': 3,
      'stroke-linejoin': 'round',
    }),
    path('M6 104c10 10 8 22 0 26c-8-4-10-14 0-26z', '#333'),
  ]
}
