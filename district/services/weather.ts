// Stands in for the weather service, which answers a call of the function that the client names.
import { refuse, type Controller } from '../http/controller'
import { Content } from '../http/send'

export default {
  'weather/v2.5/{token}/{position}/weather.json'({ text }) {
    const reply = { status: 'ok', result: { realtime: { skycon: 'LIGHT_RAIN' } } }
    const callback = text('callback')
    if (!callback) return reply
    if (!/^[\w$.]+$/.test(callback)) return refuse('callback 无效')
    return new Content({ type: 'text/javascript', body: `${callback}(${JSON.stringify(reply)})` })
  },
} satisfies Controller
