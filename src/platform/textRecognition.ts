// Reads the text in a photo with the outside recognition service; the backend gives the token for it.
import { base64 } from './base64'
import { rootOf, settings } from './settings'

export interface Recognised {
  words_result?: { words: string }[]
}

/** The lines of text in a photo, from top to bottom. Fails where the service doesn't answer. */
export async function readText(photo: Blob, token: string): Promise<string[]> {
  const image = await base64(photo)
  const query = new URLSearchParams({ access_token: token })
  const response = await fetch(
    `${rootOf(settings.textRecognition.root)}/rest/2.0/ocr/v1/webimage?${query}`,
    {
      method: 'POST',
      body: new URLSearchParams({ image }),
      signal: AbortSignal.timeout(30_000),
    },
  )
  if (!response.ok) throw new Error(`文字识别服务出错了（${response.status}）`)
  const { words_result } = (await response.json()) as Recognised
  // What it refuses comes without lines; a photo without text has none.
  if (!words_result) throw new Error('文字识别服务没有识别这张照片')
  return words_result.map(({ words }) => words)
}
