// Tests of pure functions, beside the files they test. What a user does is tested in tests/.
import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  test: {
    include: ['{src,district}/**/*.test.ts'],
    setupFiles: './scripts/daytime.js',
    // `npm test` runs everything at once, on a machine that may be busy.
    testTimeout: 120_000,
    hookTimeout: 120_000,
  },
})
