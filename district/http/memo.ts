// Keeps what was made for a key, and forgets the oldest when there is too much of it.

export function memo<T>(limit: number) {
  const kept = new Map<string, T>()
  return (key: string, make: () => T): T => {
    const known = kept.get(key) ?? make()
    kept.set(key, known)
    if (kept.size > limit) kept.delete(kept.keys().next().value!)
    return known
  }
}
