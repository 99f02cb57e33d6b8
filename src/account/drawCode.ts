// Draws a text as a QR code.
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import writer from 'zxing-wasm/writer/zxing_writer.wasm?url'

/** The address of a picture. */
export async function drawCode(text: string): Promise<string> {
  prepareZXingModule({ overrides: { locateFile: () => writer } })
  const { svg } = await writeBarcode(text, { format: 'QRCode' })
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}
