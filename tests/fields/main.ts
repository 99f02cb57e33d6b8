// The client with some screens more, which try the blocks that many screens are made of.
import { createApp } from 'vue'
import '@/common/theme.css'
import { dropStrayTap } from '@/common/moving/navigation'
import { readSettings } from '@/platform/settings'
import App from '@/shell/App.vue'
import { writeLayout } from '@/shell/layout'
import { createAppRouter } from '@/shell/router'
import Map from './Map.vue'
import Record from './Record.vue'
import Walk from './Walk.vue'
import Write from './Write.vue'

await readSettings()
void writeLayout()
const router = createAppRouter()
router.addRoute({ path: '/write', component: Write })
router.addRoute({ path: '/map', component: Map })
router.addRoute({ path: '/walk', component: Walk })
router.addRoute({ path: '/record', component: Record })
createApp(App).use(router).mount('#app')
addEventListener('click', dropStrayTap, true)
