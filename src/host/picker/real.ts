import { failAs, ignoreFailure } from '../failure'
import { keepFile } from '../files'
import { showLoading, toast } from '../overlays'
import type { Wish } from '../picker'

/** What may be picked, by its type. A file's own name can say anything. */
const extensions: Record<string, string> = {
  'image/jpeg': '.jpg',
  'image/png': '.png',
  'image/gif': '.gif',
  'image/webp': '.webp',
  'image/heic': '.heic',
  'image/heif': '.heif',
  'video/mp4': '.mp4',
  'video/quicktime': '.mov',
  'video/webm': '.webm',
}

/** Only from 113 on does Chrome tell that the dialog was closed without a choice. */
const keepsSilent = /Chrome\/11[12]\./.test(navigator.userAgent)

function openDialog(accept: string, { count, sources }: Wish) {
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept, multiple: count > 1, hidden: true })
  if (!sources.includes('album')) input.setAttribute('capture', 'environment')
  // iOS tells nothing to an input that isn't in the document.
  document.body.append(input)
  return new Promise<File[]>((resolve) => {
    const end = () => {
      resolve([...(input.files ?? [])])
      input.remove()
    }
    input.onchange = input.oncancel = end
    input.click()
    // Whoever touches the page again is back from the dialog.
    if (keepsSilent) addEventListener('pointerdown', end, { once: true, capture: true })
  })
}

/** What the browser can't decode, as most can't a HEIC photo, would be sent as a broken picture. */
async function isUsable(file: File, kind: 'image' | 'video') {
  if (!file.type.startsWith(kind) || !(file.type in extensions)) return false
  if (kind === 'video') return true
  const picture = await createImageBitmap(file).catch(failAs('unavailable')).catch(ignoreFailure)
  picture?.close()
  return Boolean(picture)
}

/** The browser's dialog knows no limit, so what is too much is dropped afterwards. */
export async function pickInBrowser(kind: 'image' | 'video', wish: Wish): Promise<string[]> {
  const picked = await openDialog(`${kind}/*`, wish)
  const endLoading = showLoading('', { after: 300, letsGo: false })
  const usable: File[] = []
  const refused: File[] = []
  // One after another: unpacked, a photo takes up 50 MB.
  for (const file of picked) {
    if (usable.length === wish.count) break
    const pile = (await isUsable(file, kind)) ? usable : refused
    pile.push(file)
  }
  endLoading()
  if (refused.length) toast('不支持该文件格式')
  else if (usable.length < picked.length) toast(`最多只能选择${wish.count}张`)
  return usable.map((file) => keepFile(file, extensions[file.type]))
}
