// What the secondary pages share: their input is the query, their answers are changes of the title.
import '@/common/theme.css'
import { createApp, type Component } from 'vue'

export const query: Record<string, string> = Object.fromEntries(
  new URLSearchParams(location.search),
)

/** Tells the opener, which hears every change of the title. */
export const tell = (title: string) => () => {
  document.title = title
}

export const show = (page: Component, props: Record<string, unknown>) =>
  createApp(page, props).mount('#page')
