import { failAs, Failure } from './failure'
import { extensionOf, keepFile } from './files'
import { isOnline } from './network'

interface Options {
  /** Whole percent; never told where the server doesn't say how long the file is. */
  onProgress?: (percent: number) => void
  signal?: AbortSignal
}

/** Fetches a file onto the phone and answers its local path. Fails with `noAnswer`, also when aborted. */
export async function downloadFile(address: string, { onProgress, signal }: Options = {}) {
  const missing = new Failure('noAnswer', 'downloadFile:fail')
  if (!isOnline.value) throw missing
  const { ok, body, headers } = await fetch(address, { signal }).catch(failAs('noAnswer'))
  if (!ok || !body) throw missing

  const length = Number(headers.get('Content-Length'))
  const reader = body.getReader()
  const chunks: BlobPart[] = []
  let received = 0
  for (;;) {
    const { done, value } = await reader.read().catch(failAs('noAnswer'))
    if (done) break
    chunks.push(value)
    received += value.length
    if (length) onProgress?.(Math.min(Math.floor((received / length) * 100), 100))
  }
  const file = new Blob(chunks, { type: headers.get('Content-Type') ?? '' })
  return keepFile(file, extensionOf(address.split('?')[0]))
}
