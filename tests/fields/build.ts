// Builds the client with the two screens of this folder, for the tests that need them.
import { build } from 'vite'

export const fields = '.cache/fields'

export const buildFields = () =>
  build({
    logLevel: 'warn',
    build: { outDir: fields, emptyOutDir: true },
    plugins: [
      {
        name: 'fields',
        transformIndexHtml: {
          order: 'pre',
          handler: (page) => page.replace('/src/main.ts', '/tests/fields/main.ts'),
        },
      },
    ],
  })
