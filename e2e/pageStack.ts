import type { Page } from '@playwright/test'

/** Routes of the open pages, the lowest first. */
export const stack = (page: Page) =>
  page
    .locator('.page:not(.closing)')
    .evaluateAll((frames) =>
      frames
        .sort((a, b) => Number(getComputedStyle(a).zIndex) - Number(getComputedStyle(b).zIndex))
        .map((frame) => (frame as HTMLElement).dataset.route!),
    )

/** Opens a link in the running app, which drops one while its first page or another link opens. */
export async function follow(page: Page, link: string) {
  await page.waitForFunction(
    () => document.querySelector('.page') && localStorage.getItem('app:schemeOpenApp') !== 'true',
    undefined,
    { polling: 10 },
  )
  await page.evaluate((address) => window.device.openLink(address), `sorvek:/${link}`)
}
