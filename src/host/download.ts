import { failAs, Failure } from './failure'
import { extensionOf, keepFile } from './files'
import { isOnline } from './line'

interface Options {
  /** Whole percent; never told where the server doesn't say how long the file is. */
  onProgress?: (percent: number) => void
  signal?: AbortSignal
}

/** A slow line may take as long as it needs; one that brings nothing for so many ms is dead. */
const longestSilence = 20_000

/**
 * Fetches a file onto the phone and answers its local path. Fails with `noAnswer` when the line is
 * dead or the signal ends it.
 */
export async function downloadFile(address: string, { onProgress, signal }: Options = {}) {
  const missing = new Failure('noAnswer', 'downloadFile:fail')
  if (!isOnline.value || signal?.aborted) throw missing
  const line = new AbortController()
  const cut = () => line.abort()
  signal?.addEventListener('abort', cut)
  let silence = setTimeout(cut, longestSilence)
  const heard = () => {
    clearTimeout(silence)
    silence = setTimeout(cut, longestSilence)
  }
  try {
    return await receive(address, line.signal, heard, onProgress)
  } finally {
    clearTimeout(silence)
    signal?.removeEventListener('abort', cut)
  }
}

async function receive(
  address: string,
  signal: AbortSignal,
  heard: () => void,
  onProgress: Options['onProgress'],
) {
  const { ok, body, headers } = await fetch(address, { signal }).catch(failAs('noAnswer'))
  if (!ok || !body) throw new Failure('noAnswer', 'downloadFile:fail')

  const length = Number(headers.get('Content-Length'))
  const reader = body.getReader()
  const chunks: BlobPart[] = []
  let received = 0
  for (;;) {
    const { done, value } = await reader.read().catch(failAs('noAnswer'))
    if (done) break
    heard()
    chunks.push(value)
    received += value.length
    if (length) onProgress?.(Math.min(Math.floor((received / length) * 100), 100))
  }
  const file = new Blob(chunks, { type: headers.get('Content-Type') ?? '' })
  return keepFile(file, extensionOf(address.split('?')[0]))
}
