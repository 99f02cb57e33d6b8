// What stands behind a count of the campaign: its title, and the request for it.
import { ask } from '@/common/asking/ask'
import { useLoaded } from '@/common/showing/useLoaded'
import { dateFormat } from '@/common/words/dates'
import { campaignDrill, campaignOfUnit, campaignWord, type CampaignDrill } from './keys'

/**
 * Reads what `openCampaignList` stored, so that has to run first. `bttext` is split off because
 * the rest of the drill goes into the query as it is.
 */
export function useCampaignList<Rows>() {
  const { bttext = '', ...drill }: Partial<CampaignDrill> = campaignDrill.get() ?? {}
  const word = campaignWord.get() ?? ''
  // A missing mark counts as one unit too; just 1 means all, and then neither `unitId` nor the
  // unit's name in the title is used.
  const ofUnit = campaignOfUnit.get() !== 1

  const [found, failed, load] = useLoaded(async () => {
    const reply = await ask<Rows | null>('/hundredDayAction/list', {
      query: {
        ...drill,
        unitId: ofUnit ? drill.unitId : undefined,
        // The campaign began then.
        startDate: '2021-04-25',
        endDate: dateFormat(new Date(), 'yyyy-MM-dd'),
      },
      ok: 0,
    })
    // An empty reply is passed on, but one without rows becomes an empty object, so its lists read
    // as undefined.
    return reply && (reply.rows ?? ({} as Rows))
  })

  return {
    title: (ofUnit ? bttext : '') + word,
    unit: bttext,
    word,
    type: drill.type,
    found,
    failed,
    load,
  }
}
