// The records that were made for random inspection plans.
import { h } from 'vue'
import PlanItemsScreen from './PlanItemsScreen.vue'

export default () => h(PlanItemsScreen, { kind: 3 })
