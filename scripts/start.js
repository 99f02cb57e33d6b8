// `npm start` serves the client with the sample district; `npm run dev` also follows every change.
import { spawn } from 'node:child_process'
import { existsSync } from 'node:fs'
import { build, install, stop } from './prepare.js'

// npm ends its shell when it is told to stop, but not what runs in that shell.
const { ppid } = process
if (process.env.npm_lifecycle_event)
  setInterval(() => process.ppid === ppid || process.exit(), 1000).unref()

install()
if (process.argv.includes('--dev')) await develop()
else {
  build()
  const { register } = await import('tsx/esm/api')
  register()
  await import('../district/main.ts')
}

/** Vite serves the client and passes everything else on to the district, which runs behind it. */
async function develop() {
  const port = Number(process.env.PORT || 8080)
  const { createServer } = await import('vite')
  const ofClient = (path) =>
    path === '/' ||
    path.startsWith('/@') ||
    existsSync(`.${path}`) ||
    // The district adds to the settings.
    (path !== '/settings.json' && existsSync(`public${path}`))
  const vite = await createServer({
    cacheDir: '.cache/vite',
    server: {
      host: true,
      port,
      strictPort: true,
      proxy: {
        '/': {
          target: `http://127.0.0.1:${port + 1}`,
          ws: true,
          bypass: ({ url }) => (ofClient(url.replace(/\?.*/, '')) ? url : undefined),
        },
      },
    },
  })
  await vite
    .listen()
    .catch(({ message }) => stop(`${message}. Choose another: PORT=8090 npm run dev`))

  const district = spawn(
    process.execPath,
    ['node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'district/main.ts'],
    { env: { ...process.env, PORT: port + 1, OPEN_PORT: port }, stdio: 'inherit' },
  )
  process.on('exit', () => district.kill())
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit())
}
