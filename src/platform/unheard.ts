// Parts of the client that nobody waits for.

/** Why such parts did not come. */
export const unheard = new WeakSet<object>()
/** Catches that for whoever fetches a part ahead of its use: it is no reason to interrupt anybody. */
export const hush = (cause: unknown) => void unheard.add(cause as Error)
