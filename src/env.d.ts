/// <reference types="vite/client" />

declare module 'virtual:screens' {
  import type { Component } from 'vue'
  const screens: Record<string, () => Promise<{ default: Component }>>
  export default screens
}

declare module 'virtual:paths' {
  export const kept: string
  export const fresh: string
}

/** The build without subtitles, encryption and several audio tracks; it brings no types. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}
