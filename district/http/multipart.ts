// Reads the parts of a multipart form: texts and uploaded files.

export interface UploadedFile {
  field: string
  name: string
  type: string
  size: number
  data: Buffer
}

/** The parts between the boundaries; a part that is cut off or has no name is left out. */
export function readMultipart(contentType: string, body: Buffer) {
  const form: Record<string, string> = {}
  const files: UploadedFile[] = []
  const found = /;\s*boundary=(?:"([^"]+)"|([^\s;]+))/i.exec(contentType)
  if (!found) return { form, files }

  const boundary = `--${found[1] ?? found[2]}`
  // The first boundary opens the body, every other one begins on a new line: a file may hold the
  // same characters elsewhere.
  let start = body.indexOf(boundary)
  while (start >= 0) {
    const headStart = start + boundary.length
    if (body.toString('latin1', headStart, headStart + 2) === '--') break
    const headEnd = body.indexOf('\r\n\r\n', headStart)
    const end = headEnd < 0 ? -1 : body.indexOf(`\r\n${boundary}`, headEnd + 2)
    if (end < 0) break

    const head = readHead(body.toString('utf8', headStart, headEnd))
    // An empty part ends on the line break that also ends its head.
    const data = body.subarray(Math.min(headEnd + 4, end), end)
    if (head.name !== undefined) {
      if (head.filename === undefined) form[head.name] = data.toString('utf8')
      // A file field that the user left empty is sent as a nameless file without content.
      else if (head.filename || data.length)
        files.push({
          field: head.name,
          name: head.filename,
          type: head.type,
          size: data.length,
          data,
        })
    }
    start = end + 2
  }
  return { form, files }
}

function readHead(text: string) {
  const disposition = /^content-disposition:(.*)$/im.exec(text)?.[1] ?? ''
  const value = (key: string) => {
    const match = new RegExp(`;\\s*${key}=(?:"([^"]*)"|([^\\s;]+))`, 'i').exec(disposition)
    return (match?.[1] ?? match?.[2])?.replace(/%(22|0D|0A)/g, decodeURIComponent)
  }
  return {
    name: value('name'),
    filename: value('filename'),
    type: /^content-type:\s*([^\s;]+)/im.exec(text)?.[1]?.toLowerCase() ?? '',
  }
}
