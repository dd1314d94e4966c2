import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { chromium, devices } from '@playwright/test'
import { startScreen } from '../hiddenScreen.ts'

/** Its only use is what a browser lets an extension do, and nothing else outside. */
const extension = join(import.meta.dirname, 'extension')
declare const chrome: {
  tabs: {
    goBack: () => Promise<void>
    create: (tab: { url: string }) => Promise<unknown>
  }
}
const shanghai = { latitude: 31.2304, longitude: 121.4737 }

/** Chromium as a phone has it, with the browser around the page, and so with its "back". */
export async function openPhone() {
  const { viewport, ...model } = devices['Pixel 7']
  const { screen, display } = await startScreen(viewport.width + 200, viewport.height + 200)
  const browser = await chromium.launchPersistentContext('', {
    ...model,
    viewport,
    locale: 'zh-CN',
    permissions: ['geolocation', 'accelerometer'],
    geolocation: shanghai,
    executablePath: '/usr/bin/chromium',
    headless: false,
    env: { ...process.env, DISPLAY: display },
    args: [
      '--ignore-certificate-errors',
      `--disable-extensions-except=${extension}`,
      `--load-extension=${extension}`,
    ],
  })
  const [hand = await browser.waitForEvent('serviceworker')] = browser.serviceWorkers()

  return {
    browser,
    /** False: there was nowhere to go at last, so that a phone shows its home screen. */
    async back(presses = 1) {
      let hasGone = true
      for (let press = 0; press < presses; press++) {
        hasGone = await hand.evaluate(() =>
          chrome.tabs.goBack().then(
            () => true,
            () => false,
          ),
        )
        // Whoever asked the page instead would tap it.
        await wait(500)
      }
      return hasGone
    },
    /** As another app does it, with nothing before it. */
    async openTab(url: string) {
      const opened = browser.waitForEvent('page')
      await hand.evaluate((address) => chrome.tabs.create({ url: address }), url)
      return opened
    },
    async close() {
      await browser.close()
      screen.kill()
    },
  }
}
