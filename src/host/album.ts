import { backing } from './backing'
import { followLink } from './browser'
import { leavesPhone } from './device'
import { failAs, Failure } from './failure'
import { extensionOf, readFile } from './files'
import { showOnPage } from './pageOverlay'
import { topPage } from './pages'
import { albumPermission, requestPermissions } from './permissions'
import { isIos } from './system'

/** Android shows downloads in its album. On iOS only the share sheet's "存储图像" leads there. */
async function handOver(path: string) {
  const content = await readFile(path)
  if (/^text\/|json/.test(content.type)) throw new Failure('unavailable', 'saveImage:fail')
  const name = `sorvek-${Date.now()}${extensionOf(path) || '.png'}`
  const files = [new File([content], name, { type: content.type })]
  // The sheet opens only just after a tap; a picture that took longer goes to the downloads.
  if (isIos() && navigator.userActivation?.isActive && navigator.canShare?.({ files })) {
    return navigator.share({ files }).catch(failAs('unavailable'))
  }
  const href = URL.createObjectURL(content)
  followLink({ href, download: name })
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
}

const save = backing({
  simulated: async (path: string) => leavesPhone('savedPicture', path),
  real: handOver,
})

/**
 * Saves a picture to the phone's album, after asking for it. Rejects when there is nothing to save,
 * the album is refused, or it isn't saved.
 */
export async function saveToAlbum(file: string) {
  if (!file) throw new Failure('unavailable', 'saveImage:fail')
  const { granted } = await requestPermissions([
    isIos() ? 'photoLibrary' : albumPermission('WRITE'),
  ])
  if (!granted.length) throw new Failure('unavailable', 'saveImage:fail auth deny')
  await save(file)
}

const saveVideo = backing({
  simulated: async (path: string) => leavesPhone('savedVideo', path),
  real: handOver,
})

/** Saves a file of the phone, such as a download. Rejects when it is no video, or isn't saved. */
export async function saveVideoToAlbum(path: string) {
  const { type } = await readFile(path)
  if (/^(text|image)\/|json/.test(type)) throw new Failure('unavailable', 'saveVideo:fail')
  await saveVideo(path)
}

/**
 * Shows pictures over the whole screen, beginning with one of them. They belong to the page in
 * sight: the system's back closes them and not the page, and a page that opens covers them.
 */
export async function previewPictures(pictures: string[], current = '', { numbered = false } = {}) {
  const page = topPage()
  const { default: card } = await import('./album/PicturePreview.vue')
  if (topPage() !== page) return
  const onClose = () => preview.close()
  const preview = showOnPage({
    card,
    name: '图片预览',
    props: { pictures, start: Math.max(pictures.indexOf(current), 0), numbered, onClose },
    onBack: onClose,
  })
}
