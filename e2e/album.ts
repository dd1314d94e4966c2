import type { Page } from '@playwright/test'

/**
 * Picks photos, 1 to 24, once the app has opened the phone's picker. `asked`: the picker offers
 * the camera too, and so asks first.
 */
export async function pickPhotos(page: Page, numbers: number[], { asked = true } = {}) {
  if (asked) await page.getByRole('button', { name: '从相册选择' }).click()
  const album = page.getByRole('main', { name: '相册' })
  for (const number of numbers) {
    await album.getByRole('checkbox', { name: `照片${number}`, exact: true }).click()
  }
  await album.getByRole('button', { name: '完成' }).click()
}

export async function takePhoto(page: Page, { asked = true } = {}) {
  if (asked) await page.getByRole('button', { name: '拍摄', exact: true }).click()
  await page.getByRole('button', { name: '快门' }).click()
  await page.getByRole('button', { name: '使用照片' }).click()
}

/** Picks a video, 1 to 4, once the app has opened the phone's picker. */
export async function pickVideo(page: Page, number = 1) {
  const album = page.getByRole('main', { name: '相册' })
  await album.getByRole('checkbox', { name: `视频${number}` }).click()
  await album.getByRole('button', { name: '完成' }).click()
}
