import { downloadFile } from './download'
import { failAs } from './failure'
import { deleteFile, readFile } from './files'

/** As a file of the phone: a canvas with another site's picture on it couldn't be read back. */
export async function fetchPicture(address: string) {
  const path = await downloadFile(address)
  const file = await readFile(path)
  deleteFile(path)
  return createImageBitmap(file).catch(failAs('unavailable'))
}

/** The middle of a picture as a small square, whose address holds all of it. */
export async function smallCopy(address: string, side: number): Promise<string> {
  const picture = await fetchPicture(address)
  const canvas = Object.assign(document.createElement('canvas'), { width: side, height: side })
  const scale = side / Math.min(picture.width, picture.height)
  const [width, height] = [picture.width * scale, picture.height * scale]
  const pen = canvas.getContext('2d')!
  pen.drawImage(picture, (side - width) / 2, (side - height) / 2, width, height)
  return canvas.toDataURL('image/webp')
}
