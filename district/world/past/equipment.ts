// Checks of equipment by whoever keeps it: readings of power distributions and generators, patrols of the rest.
import { buildEquipment } from '../equipment'
import type { Inspection } from '../inspections'
import type { Past } from '../past'

export default function equipment({ people, newId, hand }: Past) {
  for (const { id: object, unit, type, name, address, building, devices } of buildEquipment()) {
    const keepers = people.filter((person) => person.unit === unit && person.canEdit)
    // The others are still waiting for their first one.
    if (building > 3 || !keepers.length) continue
    // One hand serves both visits, so the rolls of the second depend on those of the first.
    const { roll, inspect } = hand(`equipment ${object}`)
    const place = { name, address, position: '', unit }
    const check = { kind: 'sssb', object, category: type } as const
    // A whole number as text, within `by` of the value: `around(220, 3)` lies between 217 and 223.
    const around = (value: number, by: number) => String(roll.whole(value - by, value + by))
    // Three values in one field, parted by commas, such as "219,222,220".
    const phases = (value: number, by: number) => [1, 2, 3].map(() => around(value, by)).join()
    const climate = () => ({ temperature: around(27, 4), humidity: around(50, 9) })

    for (const days of [1, 8]) {
      const { id: keeper } = roll.one(keepers)
      // Types other than 2 and 4 get one inspection a visit, with items from the check list. Types
      // 3 and 5 add a reading of the climate that names no device.
      if (type !== 2 && type !== 4) {
        const readings = type === 3 || type === 5 ? [{ id: newId(), ...climate() }] : []
        inspect(place, keeper, days, { ...check, readings })
        continue
      }
      // Shared by the devices of one visit and empty again for the next.
      let visit: Pick<Inspection, 'started' | 'finished'> | undefined
      for (const device of devices) {
        const read =
          type === 2
            ? {
                checkType: 1,
                voltage: phases(220, 3),
                electricity: phases(4, 2),
                powerFactor: '0.99',
                hz: '50',
                ...climate(),
              }
            : {
                checkType: 0,
                voltage: around(380, 4),
                hz: '50',
                rpm: '1500',
                batteryVoltage: around(26, 1),
                bar: around(4, 1),
                temperature: around(78, 6),
                totalTime: around(120, 30),
                runTime: '0.5',
                roomTemperature: around(24, 4),
              }
        // `ptid` ties the reading to its device, since the inspection itself only points to the
        // equipment as a whole.
        const readings = [{ id: newId(), ptid: device.id, ...read, remark: '' }]
        const at = { ...place, name: device.name }
        // Each device gets an inspection of its own. On the first, `visit` is undefined and
        // spreads to nothing, so the rolled times stand; the others take them over, and all count
        // as one round. The empty `items` replace the check list that `inspect` fills in for this
        // kind.
        const { started, finished } = inspect(at, keeper, days, {
          ...check,
          ...visit,
          items: [],
          readings,
        })
        visit = { started, finished }
      }
    }
  }
}
