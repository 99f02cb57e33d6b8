// What the home screen keeps: about its user, for a start without a network, about its news and its work list.
import { launch, saved } from '@/common/store'
import type { UserUnit } from '@/common/user'
import type { EquipmentRoom } from '@/equipment/replies'

/** "1": a street, whose users see no route maps of positioned patrols, and change no routes. */
export const ofStreet = saved.text<'1' | ''>('index_rankdwlev')

/** A tile as the stored menu has it. */
export interface StoredTile {
  id: number
  txt: string
  imgurl: string
  onclick: true
  isShow: boolean
}

/** How many rooms of a type the user keeps. */
export interface EquipmentCount {
  /** Number of the type. */
  type_id?: number
  typeName?: string
  num?: number
}

/** What the home screen showed last, for a start without a network. Other programs add to it. */
export const homeSnapshot = saved.json<{
  listArry?: StoredTile[]
  /** The news. */
  list?: unknown[]
  userInfo?: UserUnit | null
  appType?: string
  sbss_type_list?: EquipmentCount[]
  dwid?: number | string
}>('_doc/baseData.json')

/** The equipment rooms with their devices, for checks without a network. */
export const equipmentRooms = saved.list<EquipmentRoom>('_doc/sbss_list.json')

export const equipmentCounts = launch.list<EquipmentCount>('sbss_type_list')

/** Whether there is a network, for other programs. */
export const networkState = launch.value<boolean>('pdwlshow')

/** How far the home screen was scrolled. */
export const homeOffset = saved.number('index_scroll')

/** Place of the news item that was tapped last; a record that is deleted then takes its row. */
export const tappedNews = launch.number('xcpxleibieindex')

/** The day on which the work list last opened by itself, by user id: "2024年03月05日". */
export const workListShown = saved.json<Record<string, string>>('qdDateObj')

export interface NewsHeading {
  id: number | string
  newsTitle?: string
}
/** The news item of its own screen, and the list through which it can be swiped. */
export const shownNews = saved.json<{ id?: number | string; title?: string }>('index_details_query')
export const newsAround = saved.json<{ list?: NewsHeading[]; index?: number }>(
  'index_details_qhObj',
)
