import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import type jsQR from 'jsqr'
import { draw } from '../../artwork/index.ts'
import { colors } from '../../src/styles/tokens.ts'

/** The ground of a poster, as a pixel. */
export const red = [...Buffer.from(colors.primary.slice(1), 'hex'), 255]

/** Journeys get sketches of all pictures; a poster's code must be the real one to be read. */
export async function withRealCode(page: Page) {
  const { body } = (await draw('sorvek/share/envUser.png'))!
  await page.route('**/share/envUser.png', (route) =>
    route.fulfill({ body: Buffer.from(body), contentType: 'image/png' }),
  )
}

/** A picture's size, what its QR code says, and the colour of its upper left corner. */
export async function lookAt(page: Page, address: string) {
  await page.addScriptTag({ path: createRequire(import.meta.url).resolve('jsqr') })
  return page.evaluate(async (file) => {
    const picture = await createImageBitmap(await (await fetch(file)).blob())
    const { width, height } = picture
    // Small codes are read as a camera would see them: enlarged.
    const canvas = new OffscreenCanvas(width * 2, height * 2).getContext('2d')!
    canvas.drawImage(picture, 0, 0, width * 2, height * 2)
    const { data } = canvas.getImageData(0, 0, width * 2, height * 2)
    const read = (window as unknown as { jsQR: typeof jsQR }).jsQR
    const code = read(data, width * 2, height * 2, { inversionAttempts: 'dontInvert' })?.data
    return { width, height, code, corner: [...data.slice(0, 4)] }
  }, address)
}

/** Where pictures went, in their order: "album" or WeChat's scene. */
export const picturesLeft = (page: Page) =>
  page.evaluate(() =>
    window.device.log.flatMap(({ what, detail }) => {
      if (what === 'savedPicture') return { scene: 'album', file: detail as string }
      return what === 'sharedPicture' ? (detail as { scene: string; file: string }) : []
    }),
  )

export async function lastPicture(page: Page) {
  const { scene, file } = (await picturesLeft(page)).at(-1)!
  return { scene, file, ...(await lookAt(page, file)) }
}
