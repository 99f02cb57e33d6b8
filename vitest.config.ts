// Tests of pure functions, beside the files they test. What a user does is tested in tests/.
import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'

/** Figures are compared on these days too: a month or a year has just begun, or ends. */
const days = ['2027-01-02', '2027-02-28', '2027-03-31', '2027-12-31', '2028-02-29']
const figures = ['district/agreement.test.ts', '{district/data_map,src/hazards}/figures.test.ts']

const project = (name: string, include: string[], env = {}) => ({
  extends: true as const,
  test: { name, include, env },
})

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  test: {
    projects: [
      project('functions', ['{src,district}/**/*.test.ts']),
      ...days.map((DAY) => project(DAY, figures, { DAY })),
    ],
    setupFiles: './scripts/daytime.js',
    // `npm test` runs everything at once, on a machine that may be busy.
    testTimeout: 60_000,
  },
})
