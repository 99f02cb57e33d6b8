// Draws and reads QR codes. Few ever need it, so it is loaded when somebody does.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

const { resolve } = createRequire(import.meta.url)

/** Where the package would otherwise fetch its program from the network. */
const own = (program: string) => ({
  overrides: { wasmBinary: new Uint8Array(readFileSync(resolve(program))).buffer },
})

/** The code of a text, as SVG. */
export async function drawCode(text: string) {
  const { prepareZXingModule, writeBarcode } = await import('zxing-wasm/writer')
  prepareZXingModule(own('zxing-wasm/writer/zxing_writer.wasm'))
  const { svg } = await writeBarcode(text, { format: 'QRCode' })
  return svg
    .slice(svg.indexOf('<svg'))
    .replace(/ width="(\d+)" height="\d+"/, ' viewBox="0 0 $1 $1"')
}

/** The text of the code in a photo; nothing where there is none. */
export async function readCode(photo: Uint8Array) {
  const { prepareZXingModule, readBarcodes } = await import('zxing-wasm/reader')
  prepareZXingModule(own('zxing-wasm/reader/zxing_reader.wasm'))
  const [code] = await readBarcodes(photo, {})
  return code?.text
}
