// What single districts do otherwise than the others, all in one place: nobody else compares editions.
import { edition, type EditionNumber } from './edition'
import { user } from './user'

type Custom =
  /** It has cameras of its own, which one person watches at a time; others use an outside service. */
  | 'ownCameras'
  /** Everybody in the special street finds the cameras. */
  | 'streetWatches'
  /** Leaders begin with the duties of the unit that they answer for, not with the whole district. */
  | 'dutiesByUnit'
  /** Among the figures of hazards, a unit leads to its own people without those of the units below. */
  | 'ownPeopleAlone'
  /** Estates inspect their equipment, also where no network reaches. */
  | 'inspectsEquipment'
  /** The street that ranks its communities itself shows nothing else. */
  | 'streetRanksItself'
  /** There is a work report. */
  | 'reportsWork'
  /** The inspector says what kind of hazard it is. */
  | 'hazardKinds'
  /** Who gets a hazard takes note and can't refuse it; who handed it over can take it back. */
  | 'recallsHazards'
  /** An object can be kept at hand from the head of its check list. */
  | 'keepsObjects'
  /** Units lead to their own staff when patrols are grouped the other way. */
  | 'groupsByStaff'
  /** Streets begin with their own patrols of routes, not with the choice of a community. */
  | 'streetWalks'

/** By the edition that was chosen at sign-in: what holds for everybody there, whatever their district is. */
const ofEditions: Record<EditionNumber, Custom[]> = {
  1: [],
  2: ['streetWatches'],
  3: ['ownCameras', 'ownPeopleAlone'],
  4: ['dutiesByUnit', 'ownPeopleAlone'],
}

/**
 * By the app type that the backend names for the user's district: what holds for its people, whichever edition
 * they sign in to. Ostrin has no edition of its own.
 */
const ofAppTypes: Record<string, Custom[]> = {
  SECURITY_KELMOR: [],
  SECURITY_DRAVIK: ['inspectsEquipment'],
  SECURITY_SUNMERE: ['streetRanksItself'],
  SECURITY_TOLLAN: ['reportsWork', 'hazardKinds', 'recallsHazards'],
  SECURITY_OSTRIN: ['keepsObjects', 'groupsByStaff', 'streetWalks'],
}

/** What stands for a district whose own name isn't known. */
export const someDistrict = 'Ostrin区'

/** Whether a plan names its object and counts the inspections: the row says which application keeps it. */
export const countsInspections = ({ active }: { active?: string | null }) =>
  ['SecurityKelmor', 'SecuritySunmere'].includes(active ?? '')

/** Whether the user's district does it that way. */
export const does = (custom: Custom, appType = user.appType) =>
  !!ofAppTypes[appType]?.includes(custom) ||
  (!!edition.number && ofEditions[edition.number].includes(custom))
