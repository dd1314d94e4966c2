/** One thread of the studio. Threads start without the loader for TypeScript. */
import { parentPort } from 'node:worker_threads'
import { register } from 'tsx/esm/api'

register()
const { draw } = await import('./index.ts')

parentPort.on('message', async (path) => {
  try {
    parentPort.postMessage({ path, drawn: await draw(path) })
  } catch (error) {
    parentPort.postMessage({ path, fault: String(error) })
  }
})
