/** Reads a reply. A whole number with more digits than a number holds is an id: as a text it stays as it came. */
export function readJson(json: string) {
  if (!/(^|[[:,])\s*-?\d{16}/.test(json)) return JSON.parse(json)
  let inText = false
  const whole = json.replace(/\\.|"|[-+.\deE]{16,}/g, (part) => {
    if (part === '"') inText = !inText
    const isWhole = !inText && /^-?\d+$/.test(part)
    return isWhole && !Number.isSafeInteger(Number(part)) ? `"${part}"` : part
  })
  return JSON.parse(whole)
}
