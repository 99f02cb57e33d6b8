// What opens the records of patrols, the forms that end one, and the place pickers.
import { launch, saved, type Id } from '@/common/store'

// --- Records ---

/** The inspection on display, and the check item that is shown first. */
export const shownInspection = launch.id('inspection_patrolTroubleshootId')
export const shownItem = launch.id('inspection_infoId')

/**
 * The stored form in which a record is changed: a row of the patrol statistics, which may be of a
 * point, or a record of equipment. Each counts only for the inspection that it names.
 */
export const pointRow = launch.json<{ patrol_troubleshoot?: Id; jgconfigname?: string }>('dzzhxgpd')
export const ofEquipment = launch.text<'pdsssbxg'>('pdsssbxg')
export const equipmentInspection = launch.id('sssbpatrolTroubleshootId')

/** The object whose records are listed, and its kind as the column `recordsOf` numbers it. */
export const recordsObject = saved.id('listId')
export const recordsKind = launch.text('pdId')

/** The special task whose records are listed, and a part of it; only other programs of the host name them. */
export const listedTask = {
  task: saved.id('rwjb_theNewTaskAssignId'),
  part: saved.id('rwjb_taskSpecialId'),
}

// --- The end of a patrol ---

/** The lists of signatures: of the inspected party, and of the inspectors. */
export type SignatureRoute = '/signature_be_list' | '/signature_list'
/** The one that a signature is drawn for. */
export const signatureList = launch.text<SignatureRoute>('signature')
/** The screen before the signatures. */
export const signaturesAfter = launch.text<'/trouble_list' | '/yinhuanhard_over'>(
  'signature_router',
)

// --- Ordinary patrol ---

/** The residences that were inspected. */
export const inspectedHomes = saved.json<{
  name?: string
  nameId?: number | string
  communityIdList: (number | string)[]
  communityNameList: string[]
}>('communityData')
/** The voice recorded so far, for the time in which a picker covers the form. */
export const recordedVoice = saved.json<{ dataUrl?: string; dataUrlTime?: string }>(
  'ordinary_inspection',
)
/** The record that was saved and is signed now. */
export const signedRecord = saved.id('responseText')
/** Category of the record that is followed up. */
export const followedCategory = saved.text('ptlook_typeA')

// --- Places ---

/** Where the place picker starts. */
export const placeStart = saved.json<{ address: string; jwd: string }>('MapPosObj')
/** What was picked. */
export interface PickedPlace {
  address: string
  /** Longitude and latitude. */
  jd: number | string
  wd: number | string
  name: string
}
export const pickedPlace = saved.json<PickedPlace>('MapPosResult')
/** The form that the place picker covers, with the route and record that it belongs to. */
export const parkedForm = saved.json<Record<string, unknown>>('oldEditObj')
/** A position to look at. */
export const shownPlace = saved.json<{ jwd: string; address: string }>('ShowMapPosObj')
