// Information reports: short, with a type of their own.
import type { Reply } from '../../src/common/asking/ask'
import type { InformationReport, InformationType } from '../../src/publicity/replies'
import { bare, ok, refuse, type Operations } from '../http/operations'
import { activities, informationTypes, newActivity, reportType } from '../world/activities'
import { stamp } from '../world/clock'
import { evidenceFields, readEvidence } from '../world/evidence'

export default {
  'Information/getDictionariesList': () => bare<InformationType[]>(informationTypes),

  'POST form Information/submission'(call) {
    const { world, editor, number, text } = call
    const information = informationTypes.find(({ id }) => id === number('isRectifica'))
    // An id that matches no information type is refused like a missing one, so a stored report has
    // a type whose name can be looked up.
    if (!information || !text('title')) return refuse('请选择方式并输入内容')
    // Later spreads win: the evidence overrides the blank record, and the fields below override
    // both. The report is complete and dated in one request, unlike a publicity record, which is
    // first made empty. Both kinds share one list.
    activities(world).push({
      ...newActivity(world.newId(), editor.id),
      ...readEvidence(call, undefined, { photos: 'imgUrl', videos: 'videoUrl' }),
      types: [reportType],
      information: information.id,
      time: stamp(),
    })
    return ok()
  },

  /** Its message is the unit of whoever sent it. */
  'Information/selectInformationById'({ world, number }) {
    const report = activities(world).find(({ id }) => id === number('id'))
    // Because the list is shared, an id may belong to a publicity record; having no information
    // type, it is refused like an unknown id.
    if (!report?.information) return refuse('信息不存在或已删除')
    const author = world.people.find(({ id }) => id === report.user)!
    const infoName = informationTypes.find(({ id }) => id === report.information)?.informationName
    const rows = { ...evidenceFields(report), infoName, name: author.name, time: report.time }
    return bare<Reply<InformationReport>>({ code: 200, msg: world.unitOf(author).jc, rows })
  },
} satisfies Operations
