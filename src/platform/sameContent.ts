// Tells whether a file that was sent has arrived.
import { exchangeFile } from './exchangeFile'

const bytesOf = async (content: Blob) => new Uint8Array(await content.arrayBuffer())

/** Whether an address has exactly this content; only what is as long is fetched. */
export async function hasContent(url: string, content: Blob): Promise<boolean> {
  const head = await fetch(url, { method: 'HEAD', signal: AbortSignal.timeout(15_000) })
  if (Number(head.headers.get('Content-Length')) !== content.size) return false
  const [there, here] = [await bytesOf(await exchangeFile(url, {}, 'blob')), await bytesOf(content)]
  return there.length === here.length && there.every((byte, place) => byte === here[place])
}
