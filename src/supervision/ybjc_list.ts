// The records that were made for general inspection plans.
import { h } from 'vue'
import PlanItemsScreen from './PlanItemsScreen.vue'

export default () => h(PlanItemsScreen, { kind: 2 })
