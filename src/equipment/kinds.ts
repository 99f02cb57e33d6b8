// The types of equipment, by their numbers.
import {
  IconBolt,
  IconElevator,
  IconEngine,
  IconFireExtinguisher,
  IconFireHydrant,
  IconPlug,
  IconTool,
} from '@tabler/icons-vue'
import type { Component } from 'vue'

/**
 * The numbers are those of `entriesByType` in `keys.ts`.
 */
const icons: Record<number, Component> = {
  1: IconElevator,
  2: IconPlug,
  3: IconBolt,
  4: IconEngine,
  5: IconEngine,
  6: IconFireExtinguisher,
  7: IconFireHydrant,
}
/**
 * An undefined type becomes 0, which has no entry above, so it gets the tool, as an 8 would.
 */
export const typeIcon = (type: number | undefined) => icons[type ?? 0] ?? IconTool
