// Opens the record behind a row of patrols.
import { openPhotoPatrol } from '@/geohazard/open'
import { openRecord, type RecordRef } from '@/patrol/open/records'
import type { PatrolRecord } from './replies'

export const recordOf = (row: PatrolRecord): RecordRef => ({
  inspection: row.patrol_troubleshoot,
  item: row.patrol_troubleshoot_info_id,
  free: row.id,
})

/** From a search, all inspections open alike. */
export const openFoundPatrol = (row: PatrolRecord) =>
  openRecord(recordOf(row), { row, pointRow: row })

/** From the figures, one that was made from a photo opens as that. */
export const openPatrol = (row: PatrolRecord) =>
  row.patrol_troubleshoot && row.imgRecognitionXcpc === 1
    ? openPhotoPatrol({
        inspection: row.patrol_troubleshoot,
        item: row.patrol_troubleshoot_info_id,
      })
    : openFoundPatrol(row)
