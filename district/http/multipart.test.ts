/*
 * Checks that `readMultipart` gives back what a real form packs, byte for byte, and drops what has
 * no content or no end. The first test lets the platform do the packing, the second writes its
 * parts by hand.
 */
import { expect, test } from 'vitest'
import { readMultipart } from './multipart'

test('texts and files arrive as a browser packs them', async () => {
  const recording = Buffer.from([0, 13, 10, 45, 45, 255, 13, 10, 13, 10, 0])
  const form = new FormData()
  form.set('mc', '第一行\r\n----第二行')
  form.set('空', '')
  form.set('multipartFile', new File([recording], '录音 "1".wav', { type: 'audio/wav' }))
  const packed = new Response(form)

  const read = readMultipart(
    packed.headers.get('content-type')!,
    Buffer.from(await packed.arrayBuffer()),
  )

  expect(read.form).toEqual({ mc: '第一行\r\n----第二行', 空: '' })
  expect(read.files).toEqual([
    {
      field: 'multipartFile',
      name: '录音 "1".wav',
      type: 'audio/wav',
      size: recording.length,
      data: recording,
    },
  ])
})

test('an empty file field and a part that broke off are left out', () => {
  const part = (head: string, body: string) =>
    `--b\r\nContent-Disposition: form-data; ${head}\r\n\r\n${body}`
  const whole = part('name="a"', '1\r\n') + part('name="empty"; filename=""', '\r\n')
  // No boundary follows this part, so the reader finds no end for it and stops, keeping what it
  // read before.
  const broken = part('name="file"; filename="x.jpg"', 'half')
  const read = readMultipart('multipart/form-data; boundary="b"', Buffer.from(whole + broken))
  expect(read).toEqual({ form: { a: '1' }, files: [] })
})
