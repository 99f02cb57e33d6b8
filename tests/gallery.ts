// The pictures of `npm run gallery` that need more than a signed-in grid worker and the address.
import type { Phone } from './phone'

export interface Picture {
  path: string
  /** Tells a second picture of a screen from the first. */
  title?: string
  /** Who is signed in, by the label in district/world/people.ts. */
  as?: string
  launch?: Record<string, unknown>
  saved?: Record<string, unknown>
  /** What the user does before the picture is taken. */
  after?: (phone: Phone) => Promise<unknown>
}

export const pictures: Picture[] = [
  {
    path: '/login',
    title: 'choice of the edition',
    async after(phone) {
      await phone.type('手机号', '15400001005')
      await phone.tap('下一步')
      await phone.sees('Tollan区')
    },
  },
  {
    path: '/login',
    title: 'SMS code',
    async after(phone) {
      await phone.type('手机号', '15400001005')
      await phone.tap('下一步')
      await phone.tap('Kelmor区')
      await phone.sees('请输入验证码')
    },
  },
]
