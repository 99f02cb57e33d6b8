// Stands in for the weather service.
import { bare, type Operations } from '../http/operations'

export default {
  'weather/v2.5/{token}/{position}/weather.json': () =>
    bare<unknown>({ result: { realtime: { skycon: 'LIGHT_RAIN' } } }),
} satisfies Operations
