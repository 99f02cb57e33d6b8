// Ends everything that still runs: on a page that goes on, it would go on in the name of whoever comes next.

/** Nothing writes or sends from now on; the page begins anew once the phone has what was `written` before. */
export async function beginAnew(written?: Promise<unknown>) {
  const nothing = () => {}
  Object.assign(Storage.prototype, { setItem: nothing, removeItem: nothing, clear: nothing })
  Object.assign(XMLHttpRequest.prototype, { send: nothing })
  window.fetch = () => new Promise(nothing)
  if (written) await written
  // Nobody takes what still shows for the next page.
  document.querySelector('#app')?.setAttribute('aria-busy', 'true')
  Object.assign(IDBDatabase.prototype, { transaction: nothing })
  location.reload()
}
