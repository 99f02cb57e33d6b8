// Every start page of the client names its version.
export const versionOf = (page: Document) =>
  page.querySelector<HTMLMetaElement>('meta[name="version"]')?.content ?? ''
