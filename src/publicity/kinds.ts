// The types of activity: each has a picture of its own, and one of them is no activity but a report.
import {
  IconAlertTriangle,
  IconBroadcast,
  IconChartDots3,
  IconClipboardList,
  IconDeviceTv,
  IconFileText,
  IconFlame,
  IconHome,
  IconMap,
  IconMessageExclamation,
  IconSchool,
  IconSpeakerphone,
  IconUsersGroup,
  IconWorld,
} from '@tabler/icons-vue'
import type { Component } from 'vue'

/** The type of information reports, which have a form and a record of their own. */
export const reportType = '信息报送'

/** By their names, also those of earlier years. */
const icons: [icon: Component, ...names: string[]][] = [
  [IconChartDots3, '风险研判', '研判', '风险预警'],
  [IconClipboardList, '安排部署', '部署', '联系会'],
  [IconSchool, '安全培训', '培训'],
  [IconMap, '桌面推演'],
  [IconFlame, '实战演练'],
  [IconMessageExclamation, '警示约谈', '约谈'],
  [IconUsersGroup, '隐患协调', '协调会', '紧急处置'],
  [IconSpeakerphone, '现场安全宣传', '现场宣传', '宣传', '电视宣传'],
  [IconHome, '入户安全宣传'],
  [IconWorld, '网络安全宣传'],
  [IconDeviceTv, '媒体宣传', '报刊宣传'],
  [IconAlertTriangle, '督促整改'],
  [IconFileText, reportType],
]

/** Whether a record of this type is one of publicity. */
export const isActivity = (name: string | null | undefined) =>
  icons.some(([, ...names]) => names.includes(name ?? ''))

export const typeIcon = (name: string | null | undefined): Component =>
  icons.find(([, ...names]) => names.includes(name ?? ''))?.[0] ?? IconBroadcast
