// Hazards that are followed until they are rectified; what it answers stands in the folder `hazards`.
import figures from './hazards/figures'
import { hazardDetail } from './hazards/followUps'
import lists from './hazards/lists'
import type { Controller } from './http/controller'

export default { ...figures, ...lists, ...hazardDetail } satisfies Controller
