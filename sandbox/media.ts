import { getMimeType } from 'hono/utils/mime'

export interface StoredFile {
  body: Uint8Array<ArrayBuffer>
  /** Empty when the sender named none. */
  type: string
}

const media = /^(image\/(png|jpeg|gif|webp|avif|bmp|heic|heif)|(audio|video)\/[\w.-]+)$/
const documents = [
  'application/pdf',
  'application/msword',
  'text/plain',
  'application/octet-stream',
]

/** Without what a recorder adds, such as ";codecs=opus". */
const essence = (type: string) => type.split(';')[0].trim().toLowerCase()

const longestType = 100

/** Whether no browser runs a file of this type: HTML, SVG, XML and scripts it would. */
export const isInert = (type: string) =>
  type.length <= longestType &&
  (!type || media.test(essence(type)) || documents.includes(essence(type)))

function servedType(key: string, type: string) {
  if (type && isInert(type)) return essence(type)
  // The app names no type for sound and video, and not every player finds it out by itself.
  const byName = getMimeType(key) ?? ''
  return /^(audio|video)\//.test(byName) ? byName : 'application/octet-stream'
}

/** The one stretch of bytes that a player asks for; undefined for anything else. */
function rangeIn(header: string, size: number) {
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(header) ?? []
  if (from) return { start: Number(from), end: to ? Math.min(Number(to) + 1, size) : size }
  return to ? { start: Math.max(size - Number(to), 0), end: size } : undefined
}

/** An upload stands at the app's own origin, beside the login: it is shown or saved, never run. */
export function serveInert(key: string, file: StoredFile, rangeHeader = '') {
  const type = servedType(key, file.type)
  const headers = {
    'Content-Type': type,
    'Content-Disposition': media.test(type) ? 'inline' : 'attachment',
    'Content-Security-Policy': "sandbox; default-src 'none'",
    'X-Content-Type-Options': 'nosniff',
    'Accept-Ranges': 'bytes',
  }
  const size = file.body.length
  const range = rangeIn(rangeHeader, size)
  if (!range)
    return new Response(file.body, { headers: { ...headers, 'Content-Length': `${size}` } })

  const { start, end } = range
  if (start >= end)
    return new Response(null, { status: 416, headers: { 'Content-Range': `bytes */${size}` } })
  return new Response(file.body.subarray(start, end), {
    status: 206,
    headers: {
      ...headers,
      'Content-Length': `${end - start}`,
      'Content-Range': `bytes ${start}-${end - 1}/${size}`,
    },
  })
}

/** The millisecond of a video whose frame a query asks for, in either of the storages' ways. */
export function stillAskedFor(query: Record<string, string | undefined>) {
  if (query['x-workflow-graph-name']) return 0
  const process = query['x-oss-process']
  if (!process?.startsWith('video/snapshot')) return undefined
  return Number(/,t_(\d{1,7})/.exec(process)?.[1] ?? 0)
}
