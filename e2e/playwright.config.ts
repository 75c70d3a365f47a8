import { resolve } from 'node:path'
import { defineConfig } from '@playwright/test'

// The phone and the sandbox live in one time zone, whatever the machine's own is.
const timezoneId = 'Asia/Shanghai'
process.env.TZ = timezoneId

export default defineConfig({
  testDir: '.',
  testMatch: '**/*.e2e.ts',
  outputDir: resolve(import.meta.dirname, '..', process.env.APP_CACHE ?? '.cache', 'test-results'),
  fullyParallel: true,
  workers: 4,
  timeout: 60_000,
  // A busy machine needs its time; a flow that passes doesn't wait for it.
  expect: { timeout: 15_000 },
  reporter: 'list',
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId,
    launchOptions: { executablePath: process.env.CHROMIUM },
    trace: 'off',
    screenshot: 'only-on-failure',
  },
})
