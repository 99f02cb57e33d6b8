// Keeps the whole client on the phone, so that it opens without a network.
import { registerSW } from 'virtual:pwa-register'

export const keepForOffline = () => registerSW({ immediate: true })
