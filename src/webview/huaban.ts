// The page "webview/huaban": the card of an archived object.
import ObjectCard from './ObjectCard.vue'
import { query, show, tell } from './page'

show(ObjectCard, { record: query, onOpen: tell('跳转'), onClose: tell('关闭') })
