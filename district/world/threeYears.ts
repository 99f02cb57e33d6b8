// The three-year action: what each unit has to do for it.

/** A unit's part in the three-year action. */
export interface ThreeYearTask {
  id: number
  unit: number
  name: string
  deadline: string
  done: boolean
  /** Inspections and publicity records that were made for it. */
  records: number[]
}

export const buildThreeYearTasks = (units: number[], newId: () => number) =>
  units.map((unit): ThreeYearTask => ({
    id: newId(),
    unit,
    name: '开展消防通道专项整治',
    deadline: `${new Date().getFullYear()}-12-31`,
    done: false,
    records: [],
  }))
