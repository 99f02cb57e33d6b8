// Stands in for the weather service.
import type { Operations } from '../http/operations'

export default {
  'weather/v2.5/{token}/{position}/weather.json': () => ({
    status: 'ok',
    result: { realtime: { skycon: 'LIGHT_RAIN' } },
  }),
} satisfies Operations
