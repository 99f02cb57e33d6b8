// Stands in for the weather service.
import type { Weather } from '../../src/platform/weather'
import { bare, type Operations } from '../http/operations'

export default {
  'weather/v2.5/{token}/{position}/weather.json': () =>
    bare<Weather>({ result: { realtime: { skycon: 'LIGHT_RAIN' } } }),
} satisfies Operations
