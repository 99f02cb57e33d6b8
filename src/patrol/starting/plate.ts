// The text of the code on an object's plate: parts joined by "+", of which the last two count.

/** The object that a plate names; nothing for the code of something else. */
export function readPlate(text: string): { id: string; type: string } | undefined {
  const parts = text.replace(/[\r\n]/g, '').split('+')
  if (parts.length !== 4 && parts.length !== 5) return
  const [id, type] = parts.slice(-2) as [string, string]
  return { id, type }
}
