import { EventEmitter } from 'node:events'
import { expect, it, vi } from 'vitest'
import { order } from './studio'

const threads = vi.hoisted(() => ({ started: 0 }))

/** The first one dies of what it is given. */
vi.mock('node:worker_threads', () => ({
  Worker: class extends EventEmitter {
    isFirst = !threads.started++
    unref = () => undefined
    postMessage = (path: string) =>
      void setTimeout(() =>
        this.isFirst
          ? this.emit('error', new Error('out of memory'))
          : this.emit('message', { path, drawn: { type: 'image/png' } }),
      )
  },
}))

it('draws what a thread that died has left, when it is asked for again', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  expect(await order('logo.png')).toBeUndefined()
  expect(await order('logo.png')).toEqual({ type: 'image/png' })
})
