// The version of the client, as its start page names it.
export const versionIn = (page: Document) =>
  page.querySelector<HTMLMetaElement>('meta[name="version"]')?.content ?? ''
