// Part of the service worker: what a start of the client finds on the phone.
const { scope } = self.registration

/** The client's own files; everything else is the server's affair. */
const ofClient = /^(index\.html|assets\/.+|[\w-]+\.(html|png|svg))?$/

// A new worker comes with a newer client from the server, which takes the place of an installed one.
addEventListener('activate', (event) => event.waitUntil(caches.delete('installed')))

addEventListener('fetch', (event) => {
  const { method, url } = event.request
  if (method !== 'GET' || !url.startsWith(scope)) return
  const name = url.slice(scope.length).replace(/[?#].*/, '')
  const find = name === 'settings.json' ? settings : ofClient.test(name) && client
  if (!find) return
  event.stopImmediatePropagation()
  event.respondWith(find(event, scope + (name || 'index.html')))
})

/** An installed update goes before what came with this worker. */
async function client({ request }, address) {
  const installed = await caches.open('installed')
  return (await installed.match(address)) ?? (await stored(address)) ?? fetch(request)
}

/** The last settings that were sound; the client itself asks past them for newer ones, and knows their faults. */
async function settings({ request }, address) {
  // By a word of its own: a browser whose cache is off marks every request as a reload.
  if (request.headers.has('newest')) return fetch(request)
  const last = await caches.open('settings')
  return (await last.match(address)) ?? (await stored(address)) ?? fetch(request)
}

const stored = (address) => caches.match(address, { ignoreSearch: true })
