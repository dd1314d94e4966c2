import { keepFile } from '../files'
import { toast } from '../overlays'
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

function openDialog(accept: string, { count, sources }: Wish) {
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept, multiple: count > 1, hidden: true })
  if (!sources.includes('album')) input.setAttribute('capture', 'environment')
  // iOS tells nothing to an input that isn't in the document.
  document.body.append(input)
  return new Promise<File[]>((resolve) => {
    input.onchange = input.oncancel = () => {
      resolve([...(input.files ?? [])])
      input.remove()
    }
    input.click()
  })
}

/** The browser's dialog knows no limit, so what is too much is dropped afterwards. */
export async function pickInBrowser(kind: 'image' | 'video', wish: Wish): Promise<string[]> {
  const picked = await openDialog(`${kind}/*`, wish)
  const usable = picked.filter(({ type }) => type.startsWith(kind) && type in extensions)
  if (usable.length < picked.length) toast('不支持该文件格式')
  else if (usable.length > wish.count) toast(`最多只能选择${wish.count}张`)
  return usable.slice(0, wish.count).map((file) => keepFile(file, extensions[file.type]))
}
