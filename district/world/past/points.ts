// Patrols of slopes and flood points: what was seen there, without a check list.
import { daysAgo } from '../clock'
import { noEvidence } from '../evidence'
import type { Past } from '../past'
import { buildPoints } from '../points'

const seen = {
  dzzh: ['坡面无新增裂缝，排水沟畅通。', '监测桩完好，警示牌清晰，已提醒住户留意落石。'],
  fxd: ['雨水口已清理，路面无积水。', '排水畅通，沙袋和警示桩已备好。'],
}

export default function points({ people, newId, hand, ...records }: Past) {
  for (const [place, point] of buildPoints(records).entries()) {
    const { id: object, kind, unit, name, address, position } = point
    const inspectors = people.filter((one) => one.unit === unit && one.canEdit)
    // The others are still waiting for their first one.
    if (place % 4 < 2 || !inspectors.length) continue
    const { roll, inspect, photo } = hand(object)
    for (const days of [2, 16, 47, 78]) {
      const more = { kind, object, area: address, items: [] }
      const at = { name, address, position, unit }
      const inspection = inspect(at, roll.one(inspectors).id, days, more)
      // The oldest was made from a photo.
      if (days === 78) inspection.fromPhoto = daysAgo(days - 1)
      inspection.summary = {
        ...noEvidence(),
        id: newId(),
        text: roll.one(seen[kind]),
        photos: [photo('block', object)],
      }
    }
  }
}
