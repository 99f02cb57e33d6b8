// The player of live pictures: a page over the screen, which plays what a browser can play.
import { shallowRef } from 'vue'
import { onBack, useEntry } from '@/common/moving/navigation'
import { host } from '@/platform/host'
import { settings } from '@/platform/settings'
import { playable } from './stream'

export function useLivePlayer() {
  const page = shallowRef<ReturnType<typeof host.openPage>>()
  let gone: Promise<void> | undefined
  let end = () => {}

  function close() {
    if (!page.value) return
    page.value.close()
    page.value = undefined
    host.lockPortrait()
    end()
  }

  onBack(close, () => !!page.value)
  useEntry({ leave: close })

  return {
    isOpen: () => !!page.value,
    /** Plays a stream; ends when the player has gone, however that came. */
    play(address: string) {
      close()
      const opened = host.openPage(
        'looksp',
        { url: playable(address, settings.rtmpAs) },
        (title) => {
          if (title === '关闭' && page.value === opened) close()
        },
      )
      page.value = opened
      return (gone = new Promise((resolve) => (end = resolve)))
    },
    /** The player tells that the viewing has ended; ends when the user has closed it. */
    async tellEnd() {
      page.value?.run('notification')
      await gone
    },
    close,
  }
}
