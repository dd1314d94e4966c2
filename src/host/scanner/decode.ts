import { failAs, ignoreFailure } from '../failure'
import { readFile } from '../files'

interface Detector {
  detect: (image: HTMLCanvasElement) => Promise<{ rawValue: string }[]>
}
declare const BarcodeDetector: (new (wish: { formats: string[] }) => Detector) | undefined

/** Undefined where the browser has no detector, or one that doesn't work on this phone. */
async function detectInBrowser(canvas: HTMLCanvasElement) {
  if (typeof BarcodeDetector === 'undefined') return undefined
  const detect = async () => new BarcodeDetector({ formats: ['qr_code'] }).detect(canvas)
  return detect().catch(failAs('unavailable')).catch(ignoreFailure)
}

/** The text of the QR code in an image, looked at with at most `longest` pixels a side. */
export async function codeIn(
  image: CanvasImageSource,
  size: { width: number; height: number },
  longest: number,
): Promise<string | undefined> {
  const canvas = document.createElement('canvas')
  const scale = Math.min(longest / Math.max(size.width, size.height), 1)
  const width = (canvas.width = Math.ceil(size.width * scale))
  const height = (canvas.height = Math.ceil(size.height * scale))
  const pen = canvas.getContext('2d', { willReadFrequently: true })!
  // What is see-through would read as black.
  pen.fillStyle = 'white'
  pen.fillRect(0, 0, width, height)
  pen.drawImage(image, 0, 0, width, height)
  const { data } = pen.getImageData(0, 0, width, height)

  const found = await detectInBrowser(canvas)
  if (found) return found[0]?.rawValue
  const { default: jsQR } = await import('jsqr')
  return jsQR(data, width, height)?.data
}

/** A code that fills a photo is found sooner in a small copy, a small code only in a large one. */
export async function codeInFile(path: string) {
  const picture = await createImageBitmap(await readFile(path)).catch(failAs('unavailable'))
  try {
    return (await codeIn(picture, picture, 800)) ?? (await codeIn(picture, picture, 2000))
  } finally {
    picture.close()
  }
}
