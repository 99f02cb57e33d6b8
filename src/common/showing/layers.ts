// What lies over the screen: sheets, dialogs, the gallery, the waiting dialog. Only the one that came last
// can be reached, by tap, key or screen reader. It holds the focus, and gives it back when it goes.
import { onBeforeUnmount, onMounted, watch, type ShallowRef } from 'vue'
import { onBack, useHere } from '../moving/navigation'

interface Layer {
  element: HTMLElement
  /** A wait has none: it ends by itself, and leaves the title bar of the screen free. */
  close?: () => unknown
}
const layers: Layer[] = []
/** What gets the focus back, until it has it. */
let returning: HTMLElement | undefined

function hold() {
  const top = layers.at(-1)
  const covers = layers.some(({ close }) => close)
  const screens = document.querySelector<HTMLElement>('#app > .screens')
  if (screens) screens.inert = covers
  layers.forEach((layer) => (layer.element.inert = layer !== top))
}

addEventListener('keydown', (event) => {
  // An input method has its own use for the key.
  if (event.key !== 'Escape' || event.isComposing || event.defaultPrevented) return
  layers.at(-1)?.close?.()
})

/**
 * Makes an element at the end of the page the layer on top; the phone's back key and Escape close it.
 * Answers whether its screen shows: a layer waits behind the screen that it led to.
 */
export function useLayer(element: Readonly<ShallowRef<HTMLElement | null>>, close?: () => unknown) {
  if (close) onBack(close)
  const here = useHere()
  let layer: Layer | undefined
  let before: HTMLElement | undefined

  function open() {
    layer = { element: element.value!, close }
    before = returning ?? (document.activeElement as HTMLElement)
    layers.push(layer)
    hold()
    const box = layer.element.querySelector<HTMLElement>('[role$=dialog]') ?? layer.element
    if (close) box.focus({ preventScroll: true })
  }

  function end() {
    if (!layer) return
    layers.splice(layers.indexOf(layer), 1)
    layer = undefined
    hold()
    returning = before
    // What the answer brings about comes first: a button that was locked, a row that is pointed to.
    setTimeout(() => {
      if (document.activeElement === document.body) returning?.focus({ preventScroll: true })
      returning = undefined
    })
  }

  onMounted(() => here.value && open())
  watch(here, (now) => (now ? open() : end()), { flush: 'post' })
  onBeforeUnmount(end)
  return here
}
