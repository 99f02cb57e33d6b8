// Who watches which camera: one person at a time, and whoever stands higher goes first.
import type { WebSocket } from 'ws'
import type { ViewingMessage } from '../../src/video/replies'
import { answer, ok0, refuse, type Operations, type Sockets } from '../http/operations'
import type { World } from '../world'
import { family } from '../world/family'
import type { Person } from '../world/people'
import { oversees } from '../world/rights'
import { cameraOf } from './cameras'

interface Watching {
  camera: number
  user: number
}

/** The line of the district carries no more pictures at once. */
const most = 20

const state = family(() => ({
  watching: [] as Watching[],
  /** A phone that watches, or that waits to. */
  phones: [] as { user: number; camera?: number; socket: WebSocket }[],
  /** Why somebody's viewing has ended, until they have read it. */
  told: new Map<number, string[]>(),
}))

const held = (world: World, id: number | undefined) =>
  state(world).watching.find(({ camera }) => camera === id)

function free(world: World, camera: number | undefined, user: number) {
  const { watching } = state(world)
  const place = watching.findIndex((one) => one.camera === camera && one.user === user)
  if (place >= 0) watching.splice(place, 1)
}

/** Ends the viewing of somebody who stands lower. */
function end(world: World, { camera, user }: Watching, by: Person) {
  const { phones, told } = state(world)
  free(world, camera, user)
  told.set(user, [
    `${by.post}${by.name}正在查看“${cameraOf(world, camera)!.seatNum}”，请稍后再试。`,
  ])
  for (const phone of phones)
    if (phone.user === user && (phone.camera ?? camera) === camera) phone.socket.send('1')
}

export default {
  /** `status` 0 takes a camera and answers the address of its picture, 1 gives it back. */
  'RealTimeVideo/serviceVideo'({ world, user, number }) {
    const camera = cameraOf(world, number('id'))
    if (number('status') === 1) {
      free(world, camera?.id, user.id)
      return ok0()
    }
    if (!camera) return refuse('摄像头不存在')
    if (!oversees(world, user, camera.site.unit) && user.unit !== camera.site.id)
      return refuse('没有权限查看该摄像头')
    const other = held(world, camera.id)
    if (other && other.user !== user.id) {
      const holder = world.people.find(({ id }) => id === other.user)!
      if (world.unitOf(user).lev >= world.unitOf(holder).lev)
        return answer(505)<string>(`${holder.name}正在查看该摄像头，请稍后再试。`)
      end(world, other, user)
    }
    if (!other || other.user !== user.id)
      state(world).watching.push({ camera: camera.id, user: user.id })
    return ok0<string>(`/live/${camera.id}.m3u8`)
  },

  'RealTimeVideo/serviceVideoMessage'({ world, user: { id } }) {
    const { told } = state(world)
    const messages = told.get(id) ?? []
    told.delete(id)
    return ok0<ViewingMessage[]>(messages.map((infoStatus) => ({ infoStatus })))
  },

  /** 1: the line is full. */
  'RealTimeVideo/serviceToClient': ({ world, user }) =>
    ok0<{ status: number }>({ status: Number(!!user && state(world).watching.length >= most) }),

  /** The client of somebody has closed. */
  'RealTimeVideo/serviceCloseToClient'({ world, user }) {
    const { watching } = state(world)
    for (const { camera } of watching.filter((one) => one.user === user.id))
      free(world, camera, user.id)
    return ok0()
  },
} satisfies Operations

export const sockets: Sockets = {
  /** "0": live video may open or go on; anything else ends it. With `vid` it belongs to one viewing. */
  'webSocketBySpring/WebSocket'(socket, { world, number }) {
    const [user, camera] = [number('mchNo') ?? 0, number('vid')]
    const { phones, watching } = state(world)
    const phone = { user, camera, socket }
    phones.push(phone)
    socket.on('close', () => {
      phones.splice(phones.indexOf(phone), 1)
      // Who has lost the connection watches no more.
      if (!phones.some((one) => one.user === user && one.camera === camera))
        free(world, camera, user)
    })
    const holder = held(world, camera)
    const full = camera === undefined && watching.length >= most
    // A phone that was cut off goes on where nobody else has taken the camera.
    if (camera !== undefined && !holder) watching.push({ camera, user })
    socket.send(full || (holder && holder.user !== user) ? '1' : '0')
  },
}
