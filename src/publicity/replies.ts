// What the backend answers about publicity records and information reports.
import type { FreeRecord } from '@/patrol/free/ordinary'
import type { Evidence } from '@/patrol/records/inspection'

/** A type of activity. */
export interface ActivityType {
  id: number
  mc: string
}

/** What an information report is about. */
export interface InformationType {
  id: number
  informationName: string
}

/** The empty record that a new form fills. */
export interface CreatedActivity {
  patrolTroubleshootId: number
}

export interface PublicityRecord extends Pick<
  FreeRecord,
  'person' | 'taskName' | 'expertServices' | 'isFx'
> {
  /** Unit of whoever recorded it. */
  mc?: string | null
  username?: string | null
  time?: string | null
  theme?: string | null
  audience?: string | null
  unitsId?: number | null
  participantNumber?: number | null
  /** Ids of its types, joined by commas. */
  jgconfigId?: string | null
  NoweInfo?: (Evidence & { id: number; ptInfoId: number })[] | null
}

/** What the user may do with it: 1 yes. */
export interface PublicityRights {
  powerDelete?: number | string | null
  powerUpdate?: number | string | null
}

export interface InformationReport extends Evidence {
  infoName?: string | null
  name?: string | null
  time?: number | string | null
}

/** A row of the lists. */
export interface PublicityRow {
  /** Empty for a record of the older backend, which goes by `noweId`. */
  id?: number | string | null
  noweId?: number | string | null
  /** Name of its type. */
  type?: string | null
  title?: string | null
  name?: string | null
  /** Spelled either way. */
  TIME?: string | null
  time?: string | null
}

export interface PublicityRows {
  list?: PublicityRow[] | null
  total?: number
}
