import { availableParallelism } from 'node:os'
import { Worker } from 'node:worker_threads'
import type { Drawn } from './index'

/** Draws in threads of its own, so that whoever serves the pictures stays free to answer. */
interface Painter {
  worker: Worker
  /** Who waits for which drawing. */
  waiting: Map<string, (drawn: Drawn | undefined) => void>
}

const size = Math.min(Math.max(availableParallelism() - 2, 1), 4)
const painters: Painter[] = []

function hire(): Painter {
  const worker = new Worker(new URL('./painter.mjs', import.meta.url))
  const waiting: Painter['waiting'] = new Map()
  worker.on('message', ({ path, drawn, fault }) => {
    if (fault) console.error(fault)
    waiting.get(path)?.(drawn)
    waiting.delete(path)
  })
  const painter = { worker, waiting }
  // A thread that can't draw must not end the server. The next drawing hires another one.
  worker.on('error', (error) => {
    console.error(error)
    painters.splice(painters.indexOf(painter), 1)
    waiting.forEach((resolve) => resolve(undefined))
  })
  worker.unref()
  return painter
}

const drawings = new Map<string, Promise<Drawn | undefined>>()
/** Those that are done, the one asked for last at the end. */
const done = new Set<string>()
const mostKept = 500

function keep(path: string) {
  done.delete(path)
  done.add(path)
  if (done.size <= mostKept) return
  const [oldest] = done
  done.delete(oldest)
  drawings.delete(oldest)
}

/** The same as `draw`, elsewhere. */
export function order(path: string): Promise<Drawn | undefined> {
  const known = drawings.get(path)
  if (known) {
    if (done.has(path)) keep(path)
    return known
  }
  if (painters.length < size) painters.push(hire())
  const [{ worker, waiting }] = painters.toSorted((a, b) => a.waiting.size - b.waiting.size)
  const drawing = new Promise<Drawn | undefined>((resolve) => {
    waiting.set(path, resolve)
    worker.postMessage(path)
  })
  drawings.set(path, drawing)
  void drawing.then((drawn) => (drawn ? keep(path) : drawings.delete(path)))
  return drawing
}
