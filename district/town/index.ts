// The town in which the sample district lies: its map, its objects, its places and its photos.
export { buildTown, natures } from './objects'
export type {
  Estate,
  Named,
  Picture,
  Place,
  Town,
  TownBuilding,
  TownEnterprise,
  TownResidence,
  TownShop,
} from './objects'
export { houseTypes } from './housing'
export { enterpriseCategories, managements, shopKinds, usages } from './names'
export { tile } from './tile'
export { photo, photoKinds, signature } from './photo'
export { addressOf, communityAreas, landmarks, near, search } from './places'
export * from './records'
