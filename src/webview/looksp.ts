// The page "webview/looksp": the player of a camera's live stream.
import LivePlayer from './LivePlayer.vue'
import { query, show, tell } from './page'

const player = show(LivePlayer, { url: query.url, onClose: tell('关闭') })

// The opener calls this function when the backend has ended the viewing.
Object.assign(window, { notification: () => (player as InstanceType<typeof LivePlayer>).end() })
