// Votes of the owners of an estate.
import { day } from './clock'

/** What the owners of an estate vote on. */
export interface Vote {
  id: number
  unit: number
  title: string
  start: string
  end: string
}

export const buildVotes = (newId: () => number): Vote[] => [
  {
    id: newId(),
    unit: 1111,
    title: '云栖苑物业服务企业选聘表决',
    start: day(-10),
    end: day(20),
  },
]
