// Keeps the screen on while somebody walks with the phone in the hand; a phone that sleeps has no position.

/** Answers the function that lets it sleep again. Phones which can't be kept awake go on as they are. */
export function keepAwake(): () => void {
  let lock: WakeLockSentinel | undefined
  let ended = false
  /** A phone takes the lock away whenever the client goes out of sight. */
  async function hold() {
    if (document.visibilityState !== 'visible') return
    lock = await navigator.wakeLock?.request('screen').catch(() => undefined)
    if (ended) void lock?.release()
  }
  document.addEventListener('visibilitychange', hold)
  void hold()
  return () => {
    ended = true
    document.removeEventListener('visibilitychange', hold)
    void lock?.release()
  }
}
