// Patrols: what inspectors record, upload and look up.
import { ok, refuse, type Controller } from './http/controller'
import start from './patrol/start'
import { day } from './world/clock'
import { equipmentRow, equipmentTypes, inspectRoom } from './world/equipment'
import { inSpecialStreet } from './world/rights'
import { keepFile } from './world/uploads'

export default {
  ...start,

  /** Also asked before anybody has signed in. */
  isQLXStreet: ({ world, anyone }) => ok(Number(!!anyone && inSpecialStreet(world, anyone))),

  uploadImg: (call) => ok(keepFile(call, 'image')),
  uploadMV: (call) => ok(keepFile(call, 'video')),
  uploadVoice: (call) => ok(keepFile(call, 'audio')),

  /** Inspections that the user has finished today. */
  personTimes: ({ world, user }) =>
    ok(
      world.inspections.filter(
        ({ user: inspector, finished }) => inspector === user.id && finished?.startsWith(day(0)),
      ).length,
    ),

  equipmentTypeNum({ world, user }) {
    const units = world.within(user.unit)
    const rooms = world.equipment.filter(({ unit }) => units.has(unit))
    return ok(
      equipmentTypes
        .map((typeName, place) => ({
          type_id: place + 1,
          typeName,
          num: rooms.filter(({ type }) => type === place + 1).length,
        }))
        .filter(({ num }) => num),
    )
  },

  selectEquipmentVague({ world, text, number }) {
    const units = world.within(number('dwId') ?? 1)
    const found = world.equipment.filter(
      ({ unit, name }) => units.has(unit) && name.includes(text('content')),
    )
    return ok(
      found.map((room) => equipmentRow(world.inspections, room)),
      found.length,
    )
  },

  /** An equipment patrol that was made without a network. */
  unnetEquipmentSave({ world, editor, json, number, text }) {
    const room = world.equipment.find(({ id }) => id === number('id'))
    if (!room) return refuse('设备设施不存在')
    const { yh = [] } = json<{ yh: { name: string; isok: number }[] }>()
    inspectRoom(world, room, editor.id, {
      items: yh.map(({ name, isok }) => ({
        id: world.newId(),
        standard: 0,
        name,
        answer: isok === 1 ? 1 : 0,
      })),
      readings: [{ temperature: text('temperature'), humidity: text('humidity') }],
    })
    return ok()
  },

  /** The readings of a room's devices. */
  equipmentInspection({ world, editor, json }) {
    const { equipmentInfoVoList: readings = [] } = json<{
      equipmentInfoVoList: { ptid: number }[]
    }>()
    const room = world.equipment.find(({ devices }) =>
      devices.some(({ id }) => id === Number(readings[0]?.ptid)),
    )
    if (!room) return refuse('设备设施不存在')
    inspectRoom(world, room, editor.id, { items: [], readings })
    return ok()
  },
} satisfies Controller
