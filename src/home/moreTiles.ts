// The tiles that only few people have. They stand behind the others, and come behind the first picture.
import { IconFirstAidKit, IconFlag3, IconId, IconThumbUp } from '@tabler/icons-vue'
import type { HomeTile } from './menu'

const people = '#b45309'

export const tilesOfFew: HomeTile[] = [
  {
    id: 15,
    label: '百日行动',
    icon: IconFlag3,
    color: '#0966e3',
    shown: ({ told }) => !!told?.brxd,
  },
  {
    id: 16,
    label: '物业投票',
    icon: IconThumbUp,
    color: people,
    shown: ({ told }) => !!told?.wytp,
  },
  {
    id: 14,
    label: '信息认证',
    icon: IconId,
    color: people,
    shown: ({ told }) => !!told?.xxrz,
  },
  {
    id: 13,
    label: '紧急动用',
    icon: IconFirstAidKit,
    color: people,
    shown: ({ told }) => !!(told?.wytp || told?.xxrz),
  },
]
