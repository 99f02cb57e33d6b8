// The page "webview/huaban": the card of an archived object.
import ArchivePage from './ArchivePage.vue'
import { query, show, tell } from './page'

show(ArchivePage, { record: query, onOpen: tell('跳转'), onClose: tell('关闭') })
