// The page "webview/huaban": the card of an archived object.
import ArchiveCard from '@/archive_stats/ArchiveCard.vue'
import { query, show, tell } from './page'

show(ArchiveCard, { record: query, onOpen: tell('跳转'), onClose: tell('关闭') })
