// What stands behind a count of the campaign: its title, and the request for it.
import { ref, shallowRef } from 'vue'
import { ask } from '@/common/asking/ask'
import { useEntry } from '@/common/moving/navigation'
import { dateFormat } from '@/common/words/dates'
import { campaignDrill, campaignOfUnit, campaignWord, type CampaignDrill } from './keys'

export function useCampaignList<Rows>() {
  const { bttext = '', ...drill }: Partial<CampaignDrill> = campaignDrill.get() ?? {}
  const word = campaignWord.get() ?? ''
  const ofUnit = campaignOfUnit.get() !== 1
  const found = shallowRef<Rows | null>()
  const failed = ref(false)

  async function load() {
    const reply = await ask<Rows>('/hundredDayAction/list', {
      query: {
        ...drill,
        unitId: ofUnit ? drill.unitId : undefined,
        // The campaign began then.
        startDate: '2021-04-25',
        endDate: dateFormat(new Date(), 'yyyy-MM-dd'),
      },
      ok: 0,
    })
    found.value = reply && (reply.rows ?? null)
    failed.value = !reply
  }
  useEntry({ enter: load })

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
