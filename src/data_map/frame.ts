// What stands around a dashboard: a Screen, unless another screen has it as one of its tabs.
import type { Component, InjectionKey, ShallowRef, Slot } from 'vue'

export const frameKey: InjectionKey<Component> = Symbol()

/** The buttons of the dashboard, which that other screen has in its title bar. */
export const actionsKey: InjectionKey<ShallowRef<Slot | undefined>> = Symbol()
