// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { downloadFile } from './download'

beforeEach(() => void vi.useFakeTimers())

/** A server that sends a byte after each of these waits, and then says no more. */
function serve(waits: number[], { ends }: { ends: boolean }) {
  vi.stubGlobal('fetch', async (_: string, { signal }: RequestInit) => {
    const body = new ReadableStream<Uint8Array>({
      async start(line) {
        signal!.addEventListener('abort', () => line.error(new DOMException('', 'AbortError')))
        for (const wait of waits) {
          await new Promise((resolve) => setTimeout(resolve, wait))
          if (!signal!.aborted) line.enqueue(new Uint8Array(1))
        }
        if (ends && !signal!.aborted) line.close()
      },
    })
    return new Response(body)
  })
}

it.each([
  ['a slow line may take minutes', Array<number>(20).fill(15_000), true, 300_000, 'arrived'],
  ['a line that says no more is given up', [100], false, 20_200, 'noAnswer'],
  ['one that pauses too long, too', [100, 25_000], true, 20_200, 'noAnswer'],
])('%s', async (_, waits, ends, time, outcome) => {
  serve(waits, { ends })
  const end = vi.fn()
  void downloadFile('/a.pdf').then(
    () => end('arrived'),
    ({ kind }) => end(kind),
  )
  await vi.advanceTimersByTimeAsync(time - 300)
  expect(end).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(600)
  expect(end).toHaveBeenCalledExactlyOnceWith(outcome)
})
