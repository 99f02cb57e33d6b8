// What screens need of the map without drawing one; MapBoard draws.
export * from './places'
export * from './points'
