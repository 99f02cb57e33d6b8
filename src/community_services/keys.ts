// What the screens of owners' votes and of households hand to each other.
import { launch, saved, type Id } from '@/common/store'
import type { OwnerText } from './households'

/** A vote with papers whose photos are missing, and the item of the work list that asks for them. */
export const voteBatch = saved.id('relationId')
export const voteWorkItem = saved.id('taskListId')

/** An owner in the register of a vote, and that vote: who confirms the vote with photo and signature. */
export const registeredOwner = launch.id('votePlotOwnerDetailRelationId')
export const registerVote = launch.id('voteCheckBaseId')
/** The room or name that is looked for in it. */
export const registerSearch = saved.text('name')

/** The owner whose vote paper is photographed. */
export const paperOwner = saved.id('vpodrId')

/** Where the list of votes was scrolled to when it opened one. */
export const voteListOffset = saved.number('tpgl_list_scrollTop')

// --- Households ---

export const household = {
  community: launch.json<{ name: string; xqid: Id }>('thxzxqitem'),
  /** The house that was tapped last. */
  house: launch.text('building'),
  /** `xqid` is the community. */
  floor: launch.json<{ unit: string; xqid: Id; floor: Id; type: 4 }>('rhfwxxlst'),
  /** The room; `xgid` is what was sent about it and returned. The register of a vote doesn't know its `id`. */
  room: launch.json<{
    xqId: Id
    unit: string
    floor: Id
    roomNumber: Id
    id?: Id
    poId?: Id
    xgid?: Id
  }>('xxqzxqlist'),
}

/** What the form of a room and its screens for photos hand to each other. It ends with the form. */
export const roomForm = {
  owners: launch.list<OwnerText>('cqrxxlist'),
  /** The owner whose identity card is photographed, by place. */
  owner: launch.value<number>('idPhotoindex'),
  /** Paths of the photos of the property certificate. */
  certificate: launch.list<string>('hoursePhoto'),
  certificateNumber: launch.value<string>('propertyRightCertificateNo'),
  /** 2 once there were photos of the certificate. */
  certificateState: launch.number('pdcqzsc'),
}

// --- Emergency use of the maintenance fund ---

export const emergencyUse = {
  id: saved.id('jjdy_id'),
  /** "Y": a message has led to it. */
  fromMessage: saved.text<'Y'>('backMessage'),
}

/** The step whose record is written, shown or changed. */
export const emergencyStep = {
  id: saved.id('jjdy_ids'),
  name: saved.text('processName'),
  /** Whether the user may change it. */
  canEdit: saved.text<'true' | 'false'>('canEdit'),
}
