// Archives of converted residences; the lists that all archive forms choose from, and their files.
import type { ConvertedResidenceRecord } from '../../src/archives/records'
import type { ChoiceByMc, ChoiceByName, Management } from '../../src/archives/replies'
import type { AreaUnit } from '../../src/common/choosing/useAreaScope'
import { ok0, refuse, type Operations } from '../http/operations'
import { objectsNearby } from '../patrol/nearby'
import { usages } from '../town/index'
import { insertArchive, updateArchive } from '../world/archiveForms'
import { readArchive } from '../world/archiveRecords'
import { areaChoices } from '../world/units'

/**
 * Reads and stores converted residences and serves the lists from which archive forms choose.
 * Managements and estates live in the shared `world`, so what the two insert operations push there
 * appears in the next answer of the matching list. Buildings and usages are not added here.
 */
export default {
  'queryFile/findZgfinfoById': ({ world, number }) =>
    ok0<ConvertedResidenceRecord>(readArchive(world, 'zgf', number('id'))),
  'zgfinfo/selectZgfByMap': objectsNearby('zgf'),
  'queryFile/insertZgf': insertArchive('zgf'),
  'queryFile/updateZgf': updateArchive('zgf'),

  'queryFile/queryCommunity': ({ world, number }) =>
    ok0<AreaUnit[]>(areaChoices(world.units, number('sid'))),
  'queryFile/selectYt': () => ok0<ChoiceByMc[]>(usages.map(({ id, name }) => ({ id, mc: name }))),

  'queryFile/selectWy': ({ world }) =>
    ok0<Management[]>(world.managements.map(({ id, name }) => ({ id, Name: name }))),
  'queryFile/insertWy'({ world, text }) {
    // Trimmed before the test, so a name of mere spaces is refused before an id is used up.
    const name = text('name').trim()
    if (!name) return refuse('请输入物业名称')
    const added = { id: world.newId(), name }
    world.managements.push(added)
    return ok0<ChoiceByName>(added)
  },

  'queryFile/selectXqBySqId': ({ world, number }) =>
    ok0<ChoiceByMc[]>(
      world.estates
        .filter(({ community }) => community === number('sid'))
        .map(({ id, name }) => ({ id, mc: name })),
    ),
  'queryFile/insertXqByJd'({ world, text, number }) {
    // A missing name and an unknown community are refused with the same message. The community
    // check must come before the push, since `selectXqBySqId` finds an estate by comparing its
    // community with `sid`.
    const [name, community] = [text('mc').trim(), number('fid')]
    if (!name || !world.unit(community)) return refuse('请输入小区名称')
    const added = { id: world.newId(), name, community: community! }
    world.estates.push(added)
    return ok0<ChoiceByMc>({ id: added.id, mc: name })
  },
} satisfies Operations
