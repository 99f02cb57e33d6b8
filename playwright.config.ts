// How the tests in the browser run: each in a fresh phone-sized Chromium window, many side by side.
import { defineConfig } from '@playwright/test'
import { findChromium } from './scripts/chromium.js'
import './scripts/daytime.js'
import { fix } from './tests/phone'

export default defineConfig({
  testDir: 'tests',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  workers: '75%',
  // Limits for a machine five times slower than ours: only a test that fails ever waits for them.
  timeout: 120_000,
  expect: { timeout: 25_000 },
  use: {
    actionTimeout: 25_000,
    viewport: { width: 375, height: 812 },
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    permissions: ['geolocation', 'camera', 'microphone'],
    geolocation: fix(106.63, 29.72),
    serviceWorkers: 'block',
    // A trace of each step takes as long as the test itself: ask for one with --trace=on.
    launchOptions: {
      executablePath: findChromium(),
      args: [
        '--use-fake-device-for-media-stream',
        '--use-fake-ui-for-media-stream',
        // Pictures are loaded when they come into view, not three screens ahead.
        '--blink-settings=lazyLoadingImageMarginPxUnknown=0,lazyLoadingImageMarginPx4G=0',
      ],
    },
  },
})
