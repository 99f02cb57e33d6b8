// The cameras through which the district can look.
import { family } from './family'
import { isGasStation } from './rights'

export interface Camera {
  id: number
  unit: number
  /** What it shows. */
  name: string
}

export const cameras = family(({ units, newId }): Camera[] =>
  units
    .filter(isGasStation)
    .flatMap(({ id: unit }) =>
      ['加油区', '卸油口', '收银台'].map((name) => ({ id: newId(), unit, name })),
    ),
)
