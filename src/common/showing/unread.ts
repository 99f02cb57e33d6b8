/** A message as far as it tells whether its user has read it. */
export interface Received {
  /** 2: unread. */
  status: number
}

export const isUnread = ({ status }: Received) => status === 2
