// The record of a running patrol: as the backend has it, or as it was loaded last where nobody is reached.
import { computed, ref, shallowRef } from 'vue'
import { ask, quietly, refusalOf, type AskOptions } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { notice } from '@/common/showing/notices'
import { session, user } from '@/common/user'
import { dateFormat } from '@/common/words/dates'
import { loadedPatrol } from './kept'
import { liveHeading, livePatrol } from './keys'
import type { LivePatrol, PatrolRow } from './replies'
import { sameId } from './stops'

export type Patrol = ReturnType<typeof usePatrol>

/** `unit` is empty for patrols of the user's own unit. */
export function usePatrol(unit: string) {
  const record = livePatrol.get() ?? ''
  const title = liveHeading.get()?.name ?? ''
  const patrol = shallowRef<LivePatrol>()
  const failed = ref(false)
  /** It comes from the phone, and may be old. */
  let old = false
  let changes = 0

  const path = '/DotPlacePatrol/getSpotInspectionRecord'
  const form = { userId: user.id, dwId: unit, dataId: record, isType: 1 }

  function take(now: LivePatrol) {
    patrol.value = now
    loadedPatrol.set({ record, patrol: now })
  }

  function read(rows: LivePatrol) {
    old = false
    // What is shown already stays: nobody fetches their own photos.
    const shown = patrol.value?.spotInspectionRecordFive ?? []
    const notes = listIn(rows.spotInspectionRecordFive).map(
      (note) =>
        shown.find(({ type, FilePath }) => type === note.type && FilePath === note.FilePath) ??
        note,
    )
    take({
      isEnd: listIn(rows.isEnd),
      spotInspectionRecordTime: rows.spotInspectionRecordTime ?? { BeginDateTime: '' },
      spotInspectionRecordSix: listIn(rows.spotInspectionRecordSix),
      spotInspectionRecordFive: notes,
      spotInspectionRecordTwo: listIn(rows.spotInspectionRecordTwo),
    })
  }

  /** Asks how things are: others walk too. What has changed here meanwhile is not undone. */
  async function refresh(options: AskOptions = quietly) {
    let seen: number
    do {
      seen = changes
      const reply = await ask<LivePatrol>(path, { form, ...options })
      if (!reply?.rows) return
      if (seen === changes) read(reply.rows)
    } while (seen !== changes)
  }

  /** Whoever comes back to the walk goes on at once, with or without a network. */
  async function load() {
    const known = loadedPatrol.get()
    old = !!known && sameId(known.record, record)
    if (old) patrol.value = known!.patrol
    await refresh({
      wait: !old,
      broken: old ? 'silent' : 'notice',
      other(refusal) {
        patrol.value = undefined
        void notice(refusalOf(refusal))
      },
    })
    failed.value = !patrol.value
  }

  return {
    record,
    title,
    unit,
    patrol,
    points: computed(() => patrol.value?.isEnd ?? []),
    /** Nothing could be loaded, and the phone has nothing either. */
    failed,
    load,
    refresh,
    /** The network is back: what came from the phone is asked for again. */
    renew: () => old && void refresh(),
    change(news: Partial<LivePatrol>) {
      changes++
      take({ ...patrol.value!, ...news })
    },
    /** Whether the patrol has ended: by somebody else, or by an answer that got lost. */
    async hasEnded() {
      const day = dateFormat(patrol.value?.spotInspectionRecordTime.BeginDateTime, 'yyyy-MM-dd')
      const reply = await ask<PatrolRow[]>('/DotPlacePatrol/getSheQuMX', {
        ...quietly,
        always: true,
        form: {
          userId: user.id,
          mc: title,
          zt: 1,
          beginDate: day,
          endDate: day,
          phone: session.tel.get(),
          dwId: unit,
        },
      })
      return listIn(reply?.rows).some(({ dataid }) => sameId(dataid, record))
    },
  }
}
