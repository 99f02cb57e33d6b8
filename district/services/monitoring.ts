// The outside monitoring service: its own page with the cameras of an estate.
import type { Operations } from '../http/operations'
import { Content } from '../http/send'

const cameras = {
  stairwell: '1栋楼梯间',
  switchboard: '配电房',
  hydrant: '地下车库',
  exit: '2栋出口',
}

const page = `<!doctype html>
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
${Object.entries(cameras)
  .map(
    ([kind, name]) =>
      `<figure><img src="/photos/${kind}-1.svg"><figcaption>${name}</figcaption></figure>`,
  )
  .join('\n')}`

export default {
  'dkgkpw/phonelist': () => new Content({ type: 'text/html; charset=utf-8', body: page }),
} satisfies Operations
