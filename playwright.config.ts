import { defineConfig } from '@playwright/test'
import { chromium } from './tools/chromium.ts'

// As in a container: the sandbox keeps Beijing's time by itself.
process.env.TZ = 'UTC'

export default defineConfig({
  testDir: 'e2e',
  globalSetup: './e2e/prepare.ts',
  fullyParallel: true,
  // A journey waits about as long as it computes, so one a core leaves the machine some air.
  workers: '100%',
  forbidOnly: Boolean(process.env.CI),
  reporter: [['list']],
  // One stumble of a busy machine is no failure: the summary names that journey as flaky.
  retries: 1,
  // With every core busy, an app's start alone can take some seconds.
  timeout: 120_000,
  expect: { timeout: 10_000 },
  use: {
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    // It would answer in place of the network, which journeys watch. `e2e/shell/ownCopy.test.ts` has it.
    serviceWorkers: 'block',
    contextOptions: { reducedMotion: 'reduce' },
    launchOptions: { executablePath: chromium() },
    screenshot: 'only-on-failure',
    // Recording costs more than the journey itself: `TRACE=1` asks for it.
    trace: process.env.TRACE ? 'retain-on-failure' : 'off',
  },
})
