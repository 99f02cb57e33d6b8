// Whose tasks of the three-year action are listed.
import { threeYearRole, threeYearUnit } from './keys'

/** Departments and some sections have only their own; others have chosen a unit from the table. */
export function listedUnit() {
  const { role, section, unit } = threeYearRole
  const kind = Number(role.get())
  const own = kind === 2 || kind === 6 || (kind === 3 && section.get() === 100)
  return (own ? unit : threeYearUnit).get()
}
