import { leavesPhone } from './device'
import { Failure } from './failure'

/** Saves a picture to the phone's album. Rejects when there is nothing to save. */
export async function saveToAlbum(file: string) {
  if (!file) throw new Failure('unavailable', 'saveImage:fail')
  leavesPhone('savedPicture', file)
}

/** Full-screen preview of pictures, beginning with one of them. */
export async function previewPictures(pictures: string[], current?: string) {
  const [{ showImagePreview }] = await Promise.all([
    import('vant/es/image-preview'),
    import('vant/es/image-preview/style'),
  ])
  showImagePreview({
    images: pictures,
    startPosition: Math.max(pictures.indexOf(current ?? ''), 0),
    showIndex: false,
    teleport: '#app',
  })
}
