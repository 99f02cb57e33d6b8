// A dashboard that stands in a tab of another screen leaves its buttons to the title bar of that.
import type { InjectionKey, ShallowRef, Slot } from 'vue'

export const tabActions: InjectionKey<ShallowRef<Slot | undefined>> = Symbol()
