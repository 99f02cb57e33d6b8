// What the backend tells of somebody's accounts; these replies have it beside `rows`.

/** One of the accounts under a phone number. */
export interface Identity {
  userid: string | number
  /** Short name of the unit. */
  jc: string
  phone: string
}

export interface Identities {
  code: number
  datalist?: Identity[] | null
}

export interface Account extends Identity {
  username: string
}

export interface SignIn {
  code: number
  /** For the user, where other replies have `msg`. */
  message?: string
  data?: Account
}
