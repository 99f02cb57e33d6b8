// The client with some screens more, which try the blocks that many screens are made of: one file a screen.
import { createApp, type Component } from 'vue'
import '@/common/theme.css'
import { dropStrayTaps } from '@/common/moving/doubleTap'
import { hearFaults } from '@/common/moving/stay'
import { readSettings } from '@/platform/settings'
import App from '@/frame/App.vue'
import { writeLayout } from '@/frame/layout'
import { createAppRouter, keepAlive } from '@/frame/router'

await readSettings()
void writeLayout()
const router = createAppRouter()
const files = import.meta.glob<{ default: Component }>('./*.vue', { eager: true })
for (const [file, { default: component }] of Object.entries(files)) {
  // "./Write.vue" is "/write".
  const path = file.slice(1, -4).toLowerCase()
  router.addRoute({ path, component })
  // Lists are kept while one of their rows is open.
  keepAlive.set(path, path === '/objects')
}
const app = createApp(App).use(router)
hearFaults(app)
app.mount('#app')
dropStrayTaps()
