// How many accounts a phone number has: the account application of each edition answers the bare number.
import { askBare, type AskOptions } from '@/common/asking/ask'
import { accountServer, type EditionNumber } from '@/common/edition'

export const askAccounts = (edition: EditionNumber, phone: string, options?: AskOptions) =>
  askBare<number>('/checkUser', {
    root: accountServer(edition),
    method: 'POST',
    query: { phone },
    wait: false,
    broken: 'silent',
    ...options,
  })
