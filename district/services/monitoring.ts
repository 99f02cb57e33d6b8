// The outside monitoring service: its own page with the cameras of an estate.
import { escape } from '../http/markup'
import type { Operations } from '../http/operations'
import { Content } from '../http/send'
import { camerasIn, type SiteCamera } from '../video/cameras'

/**
 * Turns the cameras of one person's unit into a bare HTML page. The handler looks up the person by
 * the `user` number, takes the cameras for that unit and hands them over here, where each becomes
 * a figure with its seat number as an escaped caption.
 */
const page = (cameras: SiteCamera[]) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>视频监控</title>
<style>
body { margin: 12px; background: #10151f; color: #fff; font: 16px system-ui }
img { display: block; width: 100%; aspect-ratio: 16/9; object-fit: cover; border-radius: 8px }
figure { margin: 0 0 16px }
figcaption { padding: 6px 2px }
</style>
${cameras
  .map(
    ({ imgUrl, seatNum }) =>
      `<figure><img src="${imgUrl}"><figcaption>${escape(seatNum)}</figcaption></figure>`,
  )
  .join('\n')}`

export default {
  'dkgkpw/phonelist'({ world, number }) {
    const user = world.people.find(({ id }) => id === number('user'))
    // A number that matches nobody still gets the page, only without figures.
    const body = page(user ? camerasIn(world, user.unit) : [])
    return new Content({ type: 'text/html; charset=utf-8', body })
  },
} satisfies Operations
