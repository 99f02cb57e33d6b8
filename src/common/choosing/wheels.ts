import { onMounted, type ShallowRef } from 'vue'

/** The library makes each wheel a list whose entries are buttons, which no screen reader takes for one. */
export const useWheels = (picker: Readonly<ShallowRef<object | null>>) =>
  onMounted(() => {
    const { $el: element } = picker.value as { $el: Element }
    element.querySelectorAll('ul').forEach((wheel) => (wheel.role = 'group'))
  })
