// Records that one subsystem has for itself: made when somebody first asks, and kept with their world.
import type { World } from '../world'

/** `const votes = family((world): Vote[] => …)`: from then on `votes(world)` are those of a district. */
export function family<Records extends object>(build: (world: World) => Records) {
  const kept = new WeakMap<World, Records>()
  return (world: World): Records => {
    const known = kept.get(world) ?? build(world)
    kept.set(world, known)
    return known
  }
}
