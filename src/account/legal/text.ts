// The shape of the legal texts that the client shows.

export type LegalText = {
  heading?: string
  /** The date of the last change, as a line to show. */
  updated?: string
  sections: { title?: string; paragraphs: string[] }[]
}
