// The rules of recordings: their length as text, what speech adds to a text, how they are stored.
import type { Voice } from './finding'
import { storeFile } from './storeFile'

/** A length in milliseconds as it is shown and sent: 2.3" */
export const lengthLabel = (duration: number) => `${duration / 1000}"`

/**
 * What happens to speech that makes a text too long: it is added all the same, silently or with a
 * notice; it is refused; or it is refused only when it is too long by itself.
 */
export type Overflow = 'keep' | 'warn' | 'refuse' | 'refuse long speech'

/** The text with the speech at its end, and whether the user has to be told that it is too long. */
export function addSpeech(text: string, speech: string, limit: number, overflow: Overflow) {
  const whole = text + speech
  const refused =
    (overflow === 'refuse' && whole.length > limit) ||
    (overflow === 'refuse long speech' && speech.length > limit)
  return {
    text: refused ? text : whole,
    refused,
    tell: refused || (overflow === 'warn' && whole.length >= limit),
  }
}

/** Sends a new recording ahead of its form, for requests that carry its path; answers whether it is stored. */
export async function storeVoice(voice: Voice): Promise<boolean> {
  if (!voice.file || voice.url) return true
  const how = { wait: false, always: true, broken: '网络异常' }
  voice.url = await storeFile('/partroInspection/uploadVoice', voice.file, how)
  return !!voice.url
}
