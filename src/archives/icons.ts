// The icon of each kind of object, on tiles, maps and in lists.
import {
  IconBuilding,
  IconBuildingCommunity,
  IconBuildingFactory2,
  IconBuildingSkyscraper,
  IconBuildingStore,
  IconCrane,
  IconFlood,
  IconHomeDollar,
  IconHomeExclamation,
  IconMapPin,
  IconMountain,
  IconPlant,
} from '@tabler/icons-vue'
import type { Component } from 'vue'
import type { Kind } from '@/common/words/kinds'

/**
 * Partial, so a kind may lack an entry without a type error; `kindIcon` covers that case.
 */
const icons: Partial<Record<Kind, Component>> = {
  jzw: IconBuilding,
  jxmd: IconBuildingStore,
  zgf: IconHomeDollar,
  zdqy: IconBuildingFactory2,
  zjgd: IconCrane,
  dzzh: IconMountain,
  fxd: IconFlood,
  xq: IconBuildingCommunity,
  dtl: IconBuildingSkyscraper,
  nzf: IconPlant,
  wf: IconHomeExclamation,
}

/**
 * An undefined kind skips the lookup, and a kind without an entry yields undefined; `??` turns
 * both into the map pin.
 */
export const kindIcon = (kind: Kind | undefined): Component => (kind && icons[kind]) ?? IconMapPin
