// The units and people to whom a hazard can be handed on, and the choice among them.
import { shallowRef } from 'vue'
import { ask, type AskOptions } from './ask'
import { say } from './notices'
import { openSheet } from './sheets'
import type { Receiver } from './tokens'
import { user } from './user'

interface ReceivingUnit {
  id: number | string
  name: string
  peopleList?: { id: number | string; name: string }[]
}

/** Sections with departments, and communities. */
export interface Directory {
  keshi?: ReceivingUnit[]
  shequ?: ReceivingUnit[]
}

/**
 * Answers a function that lets the user choose at most one section and one community, each with at most
 * one person; the section stands first. Nothing comes back when the user gave up. Where a unit is
 * `needed`, choosing none is giving up too; a `single` choice has one unit in all.
 */
export function useReceivers({ needed, single }: { needed?: boolean; single?: boolean } = {}) {
  const directory = shallowRef<Directory>()
  async function load(options?: AskOptions) {
    const query = { userId: user.id }
    const reply = await ask<Directory>('/partroInspection/yhDwPeople', { query, ...options })
    if (reply) directory.value = reply.rows
  }
  void load({ wait: false, other: 'silent', broken: 'silent', empty: 'silent' })

  return async function choose(chosen: Receiver[]): Promise<Receiver[] | undefined> {
    if (!directory.value) await load()
    if (!directory.value) return undefined
    const { default: ReceiverChooser } = await import('./ReceiverChooser.vue')
    const props = { directory: directory.value, chosen, single }
    const receivers = await openSheet<Receiver[]>(ReceiverChooser, props, { firm: true })
    if (!needed || receivers?.length !== 0) return receivers
    void say('请选择接收单位')
    return undefined
  }
}
