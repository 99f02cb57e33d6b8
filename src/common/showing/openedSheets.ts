// The sheets on display, each above the one before. Every start shows this list, which is empty then:
// what fills it comes later, with `choosing/sheets.ts`.
import { shallowReactive, type Component } from 'vue'

export interface OpenedSheet {
  /** Tells one opening from the next, also of the same component. */
  id: symbol
  component: Component
  props: Record<string, unknown>
  done: (result?: unknown) => void
}

export const sheets = shallowReactive<OpenedSheet[]>([])
