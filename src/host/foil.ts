import { ignoreFailure } from './failure'
import { fetchPicture } from './bitmaps'

/** Covers a canvas with a picture or, failing that, a colour, to be rubbed off. Lengths are px. */
export async function layFoil(canvas: HTMLCanvasElement, address: string, color: string) {
  const picture = await fetchPicture(address).catch(ignoreFailure)
  const { width, height } = canvas
  const pen = canvas.getContext('2d', { willReadFrequently: true })!
  pen.fillStyle = color
  pen.fillRect(0, 0, width, height)
  if (picture) pen.drawImage(picture, 0, 0, width, height)

  return {
    /** The square that reaches `radius` from a point to each side. */
    rub({ x, y }: { x: number; y: number }, radius: number) {
      // Measured only under the finger: a covered page may have no size.
      const density = width / canvas.clientWidth
      const side = 2 * radius * density
      pen.clearRect((x - radius) * density, (y - radius) * density, side, side)
    },
    remove: () => pen.clearRect(0, 0, width, height),
    /** Four bytes a pixel: red, green, blue and alpha. */
    pixels: () => pen.getImageData(0, 0, width, height).data,
  }
}

export type Foil = Awaited<ReturnType<typeof layFoil>>
