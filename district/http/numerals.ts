// What is a number here is written otherwise in some editions, and the client has to read it all the same.
import type { Sent } from './receive'

/** It writes its numbers as such. The others write texts, and the last one has letters in the ids of units. */
const [plain, lettered] = [2, 4]

/** These count only as the numbers that they are; a client may rely on that. */
const exact =
  'code isedit isShow isChange isChanges isAbnormal ishz 身份 propertyNature fireControlInfo'
/** The same for the category of a small shop, and for the level of a unit in some figures. */
const exactOn: Record<string, RegExp> = {
  type: /^\/(nineStore|total|archives\/jxmd)\//,
  lev: /^\/(archives\/lookResidential|enterprise\/(qyList|XjList))$/,
}

/** Times and readings stay numbers. */
const isCountable = (value: unknown): value is number =>
  Number.isInteger(value) && Math.abs(Number(value)) < 1e10

/** The reply to a request as its edition writes it. */
export function asWritten({ edition, path }: Sent, body: unknown, isUnit: (id: number) => boolean) {
  const isExact = (name: string) => exact.split(' ').includes(name) || exactOn[name]?.test(path)
  const write = (value: unknown, name = ''): unknown => {
    if (isCountable(value) && !isExact(name)) {
      const letter = edition === lettered && /id$/i.test(name) && value > 100 && isUnit(value)
      return `${letter ? 'T' : ''}${value}`
    }
    if (Array.isArray(value)) return value.map((one) => write(one, name))
    if (!value || typeof value !== 'object') return value
    return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, write(one, name)]))
  }
  return edition && edition !== plain ? write(body) : body
}

/** A request with the ids that the district knows. */
export function asKnown(request: Sent): Sent {
  if (request.edition !== lettered) return request
  const { files, ...rest } = request
  const known = JSON.stringify(rest).replace(/\bT(?=\d{3,4}\b)/g, '')
  return { ...(JSON.parse(known) as typeof rest), files }
}
