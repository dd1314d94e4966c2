import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import { networkOf } from '../../e2e/network.ts'
import { openSample } from '../../e2e/openSample.ts'
import { follow } from '../../e2e/pageStack.ts'
import { isTab, pages, type TabRoute } from '../../src/app.config.ts'
import { builtApp, kilobytes, median, ms, type Measurements, type SlowPhone } from '../slowPhone.ts'

export default {
  async start(newPhone) {
    const { page, open, standing } = await newPhone()
    const loaded: string[] = []
    page.on('response', (response) => loaded.push(new URL(response.url()).pathname))

    const start = performance.now()
    await open()
    await standing('pages/coach/index')
    const time = performance.now() - start

    const code = loaded.filter((path) => /\.(js|css)$/.test(path))
    // What the document itself names is there before any page's own code.
    const entry = readFileSync(`${builtApp}/index.html`, 'utf8')
    return {
      'loaded until the first page stands': packed(code),
      "of it before the page's own code": packed(
        code.filter((path) => entry.includes(`="${path}"`)),
      ),
      'first page after': ms(time),
    }
  },

  async pages(newPhone) {
    const figures: Record<string, string> = {}
    for (const motion of [true, false]) {
      const phone = await newPhone({ motion })
      await phone.open()
      await phone.standing('pages/coach/index')
      // At its second start the app, with the page's code, is on the phone.
      await phone.page.waitForFunction(
        () => navigator.serviceWorker.controller?.state === 'activated',
      )
      await phone.page.reload()
      await phone.standing('pages/coach/index')
      await phone.page.waitForTimeout(3000)
      const first = await visit(phone)
      const times: number[] = []
      for (let count = 0; count < 10; count++) times.push(await visit(phone))
      figures[motion ? 'a pushed page slides in after' : 'without motion it stands after'] =
        `${ms(median(times))} (the first one after ${ms(first)})`
      await phone.page.close()
    }
    return figures
  },

  /** The first round loads the code of every page, which stays. Nothing may stay of the later ones. */
  async everyPage(newPhone) {
    const phone = await newPhone()
    await phone.devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
    await phone.open()
    await phone.standing('pages/coach/index')
    const rounds: Record<string, string> = {}
    for (const round of [1, 2, 3]) {
      for (const { route } of pages) {
        await (isTab(route) ? showTab(phone, route) : openSample(phone.page, route))
        await showTab(phone, 'pages/coach/index')
      }
      const objects = kilobytes(await memory(phone))
      const heap = kilobytes((await phone.devtools.send('Runtime.getHeapUsage')).usedSize)
      const { nodes, jsEventListeners } = await phone.devtools.send('Memory.getDOMCounters')
      rounds[`after round ${round} of ${pages.length} pages`] =
        `${objects} (with compiled code ${heap}), ${nodes} nodes, ${jsEventListeners} listeners`
    }
    return rounds
  },
} satisfies Measurements

/** A link to a tab also closes the pages that hold the system's back. */
async function showTab({ page, standing }: SlowPhone, tab: TabRoute) {
  await follow(page, `/${tab}`)
  await standing(tab)
  await networkOf(page).settle()
}

const packed = (paths: string[]) =>
  kilobytes(paths.reduce((sum, path) => sum + gzipSync(readFileSync(builtApp + path)).length, 0))

/** Opens a page by a link and closes it. Answers the ms until it could be painted. */
async function visit({ page }: SlowPhone) {
  const time = await page.evaluate(async () => {
    const opened = performance.now()
    const frames = document.querySelectorAll('.page').length
    const stands = new Promise<void>((resolve) => {
      const watcher = new MutationObserver(() => {
        if (document.querySelectorAll('.page').length === frames) return
        watcher.disconnect()
        resolve()
      })
      watcher.observe(document.body, { childList: true, subtree: true })
    })
    window.device.openLink('sorvek://subPackages/order/orderPersonInfo')
    await stands
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
    // A link waits 10 ms before it is followed.
    return performance.now() - opened - 10
  })
  // The slide.
  await page.waitForTimeout(400)
  await page.evaluate(() => window.device.back())
  await page.waitForFunction(() => document.querySelectorAll('.page').length === 1)
  return time
}

interface HeapSnapshot {
  snapshot: { meta: { node_fields: string[]; node_types: [string[]] } }
  nodes: number[]
}

/** Bytes of the app's objects. Not the browser's own, nor the code that it compiles as it runs on. */
async function memory({ page, devtools }: SlowPhone) {
  await devtools.send('HeapProfiler.collectGarbage')
  await page.waitForTimeout(300)
  let text = ''
  const gather = ({ chunk }: { chunk: string }) => (text += chunk)
  devtools.on('HeapProfiler.addHeapSnapshotChunk', gather)
  await devtools.send('HeapProfiler.takeHeapSnapshot')
  devtools.off('HeapProfiler.addHeapSnapshotChunk', gather)

  const { snapshot, nodes } = JSON.parse(text) as HeapSnapshot
  const { node_fields: fields, node_types: types } = snapshot.meta
  let bytes = 0
  for (let node = 0; node < nodes.length; node += fields.length) {
    const type = types[0][nodes[node + fields.indexOf('type')]]
    if (type !== 'code' && type !== 'native') bytes += nodes[node + fields.indexOf('self_size')]
  }
  return bytes
}
