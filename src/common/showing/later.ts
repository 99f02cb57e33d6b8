// A part of a screen that is loaded behind it; on a bad network until it has come.
import { defineAsyncComponent, type Component } from 'vue'

export const later = <Part extends Component>(loader: () => Promise<{ default: Part }>): Part =>
  defineAsyncComponent({
    loader: loader as () => Promise<Component>,
    onError: (_, retry, __, attempts) => void setTimeout(retry, Math.min(30_000, attempts * 1000)),
  }) as unknown as Part
