import vue from '@vitejs/plugin-vue'
import { createHash } from 'node:crypto'
import { readFileSync, utimesSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { defineConfig, type Plugin } from 'vite'
import { VitePWA } from 'vite-plugin-pwa'
import project from './package.json' with { type: 'json' }
import { chunks, icons } from './scripts/chunks.ts'
import { screens } from './scripts/screens.ts'

/** The start page names its version: by it a running client knows whether a package is newer. */
const versionTag: Plugin = {
  name: 'version',
  transformIndexHtml: () => [{ tag: 'meta', attrs: { name: 'version', content: project.version } }],
}

/** The start page shows itself while the styles of the client are on their way: they come after it. */
const stylesLast: Plugin = {
  name: 'styles-last',
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      const styles = /\s*<link rel="stylesheet"[^>]*>/g
      const found = html.match(styles) ?? []
      return html.replace(styles, '').replace('</body>', `${found.join('')}\n  </body>`)
    },
  },
}

/** Whoever is signed in starts at the home screen: its files come along with those of every start. */
const homeAlong: Plugin = {
  name: 'home-along',
  transformIndexHtml: {
    order: 'post',
    handler(page, { bundle = {}, chunk }) {
      const home = Object.values(bundle).find(({ name }) => name === 'home')
      if (chunk?.name !== 'index' || home?.type !== 'chunk') return
      const scripts = [home.fileName, ...home.imports].filter((file) => !page.includes(file))
      const styles = [...home.viteMetadata!.importedCss]
      const links = [
        ...scripts.map((href) => ({ rel: 'modulepreload', href })),
        ...styles.map((href) => ({ rel: 'preload', as: 'style', href })),
      ]
      const children = `
      if (localStorage.getItem('tel'))
        for (const link of ${JSON.stringify(links)})
          document.head.append(Object.assign(document.createElement('link'), { crossOrigin: '' }, link))
    `
      return [{ tag: 'script', children, injectTo: 'head' }]
    },
  },
}

/** Where the built client lies. */
let folder = ''

/** The start page bears the time at which its build began: whatever is saved after that isn't in it. */
const beginning: Plugin = {
  name: 'beginning',
  writeBundle({ dir }) {
    folder = dir!
    const began = performance.timeOrigin / 1000
    utimesSync(`${dir}/index.html`, began, began)
  },
}

const checksum = (file: string) =>
  `sha256-${createHash('sha256')
    .update(readFileSync(`${folder}/${file}`))
    .digest('base64')}`

export default defineConfig({
  base: './',
  // Neither our components nor Vant's are written with the older options.
  define: { __VUE_OPTIONS_API__: 'false' },
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  plugins: [
    vue(),
    screens(),
    icons(),
    chunks(),
    versionTag,
    stylesLast,
    homeAlong,
    beginning,
    VitePWA({
      registerType: 'autoUpdate',
      injectRegister: false,
      manifest: {
        name: 'Orvanta',
        short_name: 'Orvanta',
        lang: 'zh-CN',
        display: 'standalone',
        orientation: 'portrait',
        theme_color: '#ffffff',
        background_color: '#f5f7fa',
        icons: [
          { src: 'icon-192.png', sizes: '192x192', type: 'image/png' },
          { src: 'icon-512.png', sizes: '512x512', type: 'image/png', purpose: 'any maskable' },
        ],
      },
      workbox: {
        // The whole client is at hand without a network once it has been opened.
        // Routes live in the fragment: only the start page itself is the client's.
        navigateFallback: null,
        // Also for the visit that brought the worker: the network may go before the next one.
        clientsClaim: true,
        importScripts: ['worker.js'],
        globPatterns: ['**/*.{js,css,html,svg,png,json,wasm,woff2}'],
        // Live video is nothing without a network, and hardly anybody draws the client's own code.
        globIgnores: ['**/hls*', '**/mpegts*', '**/zxing_writer*'],
        // One after the other, screens first: the user may be on the way to one of them.
        manifestTransforms: [
          (files) => ({ manifest: files.sort((one, other) => one.size - other.size) }),
          // A hotspot answers with a page of its own: kept for a file, it would stay until the next release.
          // Only the settings may differ from those that were built.
          (files) => ({
            manifest: files.map((file) =>
              file.url === 'settings.json' ? file : { ...file, integrity: checksum(file.url) },
            ),
          }),
        ],
        // Each file comes past the browser's own cache, where such a page may lie as well.
        dontCacheBustURLsMatching: /^$/,
        maximumFileSizeToCacheInBytes: 8 * 1024 * 1024,
        // The secondary pages get what they show in their query.
        ignoreURLParametersMatching: [/./],
      },
    }),
  ],
  build: {
    target: 'es2022',
    // Browsers without it load the same files a moment later.
    modulePreload: { polyfill: false },
    chunkSizeWarningLimit: 1200,
    rolldownOptions: {
      input: ['index', 'webview/huaban', 'webview/looksp', 'webview/type'].map((page) =>
        fileURLToPath(new URL(`${page}.html`, import.meta.url)),
      ),
    },
  },
})
