// What opens the records and lists of dangerous houses and converted rural housing.
import { launch, saved } from '@/common/store'

/** The building of converted rural housing on display. */
export const housingId = saved.id('nzf_id')
/** 2: it was deleted, so the list that opened it takes out the row. */
export const deletedHousing = launch.number('nzf_see')

/** The community whose buildings are listed, with its name; 2 lists by it, 1 by a search request. */
export const housingCommunity = launch.id('communityId')
export const housingCommunityName = launch.text('nzfmc')
export const housingListBy = launch.number('nzfcxlist')
/** That request. */
export const housingQuery = saved.json<Record<string, string | number>>('nzf_params')

/** The street whose communities are counted. */
export const housingStreet = launch.id('nzfdwid')
