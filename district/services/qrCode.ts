// Draws QR codes, for the pages that are looked at with another phone.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

/** Only whoever opens the page needs the drawing of QR codes. */
export async function drawCode(text: string) {
  const { prepareZXingModule, writeBarcode } = await import('zxing-wasm/writer')
  const file = createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm')
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(file)).buffer } })
  const { svg } = await writeBarcode(text, { format: 'QRCode' })
  return svg
    .slice(svg.indexOf('<svg'))
    .replace(/ width="(\d+)" height="\d+"/, ' viewBox="0 0 $1 $1"')
}
