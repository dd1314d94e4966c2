import type { BrowserContext, Page } from '@playwright/test'

/** This machine has no camera and no microphone: the tracks come from a canvas and from silence. */
export async function giveDevices(context: BrowserContext) {
  await context.grantPermissions(['camera', 'microphone'])
  await context.addInitScript(() => {
    const tracks: MediaStreamTrack[] = []
    Object.assign(window, { tracks })
    Object.assign(navigator.mediaDevices, {
      async getUserMedia({ video }: MediaStreamConstraints) {
        const canvas = document.createElement('canvas')
        const stream = video
          ? canvas.captureStream()
          : new AudioContext().createMediaStreamDestination().stream
        canvas.getContext('2d')!.fillRect(0, 0, 1, 1)
        tracks.push(...stream.getTracks())
        return stream
      },
    })
  })
}

/** What the app holds open: "audio" for each microphone, "video" for each camera. */
export const heldBy = (page: Page) => () =>
  page.evaluate(() =>
    (window as unknown as { tracks: MediaStreamTrack[] }).tracks
      .filter(({ readyState }) => readyState === 'live')
      .map(({ kind }) => kind)
      .sort(),
  )
