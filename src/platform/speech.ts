// Turns a recording into text: asks the speech service for a token, then for the words.
import { base64 } from './base64'
import { rootOf, settings } from './settings'

export interface Token {
  access_token: string
}

export interface Heard {
  /** 0 understood, 3001 the recording is too poor. */
  err_no: number
  /** The best guess comes first. */
  result?: string[]
}

async function post<Body>(path: string, body: BodyInit, type?: string): Promise<Body> {
  const { root } = settings.speech
  let response: Response
  try {
    response = await fetch(rootOf(root) + path, {
      method: 'POST',
      headers: type ? { 'Content-Type': type } : {},
      body,
      signal: AbortSignal.timeout(10_000),
    })
  } catch (cause) {
    const { name } = cause as Error
    throw new Error(name === 'TimeoutError' ? '网络超时,请重试!' : '网络异常!')
  }
  if (!response.ok) throw new Error(`语音服务出错了（${response.status}）`)
  return response.json().catch(() => {
    throw new Error('无法识别，请重新录入')
  })
}

/** Five groups of random hexadecimal digits, by which the service tells devices apart. */
const device = () =>
  [8, 4, 4, 4, 12]
    .map((length) =>
      Array.from(crypto.getRandomValues(new Uint8Array(length)), (byte) =>
        (byte & 15).toString(16),
      ).join(''),
    )
    .join('-')

/** The words of a clip that was recorded here. Fails with an error whose message is for the user. */
export async function speechToText(clip: Blob): Promise<string> {
  const { key, secret } = settings.speech
  const { access_token: token } = await post<Token>(
    '/oauth/2.0/token',
    new URLSearchParams({
      grant_type: 'client_credentials',
      client_id: key,
      client_secret: secret,
    }),
  )
  const answer = await post<Heard>(
    '/pro_api',
    JSON.stringify({
      format: clip.type === 'audio/amr' ? 'amr' : 'wav',
      rate: '16000',
      dev_pid: 80001,
      channel: 1,
      cuid: device(),
      speech: await base64(clip),
      len: clip.size,
      token,
    }),
    'application/json',
  )
  if (answer.err_no === 3001) throw new Error('音频质量过差: 3001')
  const [text] = answer.result ?? []
  if (answer.err_no > 0 || !text) throw new Error('无法识别，请重新录入')
  return text
}
