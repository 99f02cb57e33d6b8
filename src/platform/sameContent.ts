// Tells whether a file that was sent has arrived.
import { exchange } from './transfer'

const bytesOf = async (content: Blob) => new Uint8Array(await content.arrayBuffer())

async function lengthOf(url: string) {
  const head = await fetch(url, { method: 'HEAD', signal: AbortSignal.timeout(15_000) })
  return Number(head.headers.get('Content-Length'))
}

/** Whether an address has exactly this content; only what is as long is fetched. */
export async function hasContent(url: string, content: Blob): Promise<boolean> {
  // A picture may be its own address.
  if (!url.startsWith('data:') && (await lengthOf(url)) !== content.size) return false
  const [there, here] = [await bytesOf(await exchange(url, {}, 'blob')), await bytesOf(content)]
  return there.length === here.length && there.every((byte, place) => byte === here[place])
}
