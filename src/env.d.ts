/// <reference types="vite/client" />
/// <reference types="vite-plugin-pwa/client" />

declare module 'virtual:screens' {
  import type { Component } from 'vue'
  const screens: Record<string, () => Promise<{ default: Component }>>
  export default screens
}
