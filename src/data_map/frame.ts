// What stands around a dashboard: a Screen, unless another screen has it as one of its tabs.
import type { Component, InjectionKey, Ref } from 'vue'

export const frameKey: InjectionKey<Component> = Symbol()

/** Where the title bar of that other screen takes the buttons of the dashboard. */
export const actionsKey: InjectionKey<Readonly<Ref<HTMLElement | null>>> = Symbol()
