// Builds the frame of the client with the screens of this folder in place of its own.
import { build } from 'vite'

/** A folder for each worker that runs tests. */
export const fields = `.cache/fields${process.env.TEST_PARALLEL_INDEX ?? ''}`

export const buildFields = () =>
  build({
    // These screens load at once what the client loads later, and the bundler would say so.
    logLevel: 'error',
    build: { outDir: fields, emptyOutDir: true },
    plugins: [
      {
        name: 'fields',
        enforce: 'pre',
        load: (id) => (id === '\0virtual:screens' ? 'export default {}' : undefined),
        transformIndexHtml: {
          order: 'pre',
          handler: (page) => page.replace('/src/main.ts', '/tests/fields/main.ts'),
        },
      },
    ],
  })
