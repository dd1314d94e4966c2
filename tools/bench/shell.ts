import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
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
    const phone = await newPhone()
    await phone.open()
    await phone.standing('pages/coach/index')
    await phone.page.waitForTimeout(3000)
    await visit(phone)
    const times: number[] = []
    for (let count = 0; count < 10; count++) times.push(await visit(phone))

    // The browser compiles what runs often; that is done by then.
    for (let count = 0; count < 100; count++) await visit(phone)
    const before = await memory(phone)
    for (let count = 0; count < 100; count++) await visit(phone)
    const grown = (await memory(phone)) - before
    return {
      'a pushed page stands after': ms(median(times)),
      'memory after 100 pages': `${grown > 0 ? '+' : ''}${kilobytes(grown)}`,
    }
  },
} satisfies Measurements

const packed = (paths: string[]) =>
  kilobytes(paths.reduce((sum, path) => sum + gzipSync(readFileSync(builtApp + path)).length, 0))

/** Opens a page by a link and closes it. Answers the ms until it could be painted. */
async function visit({ page }: SlowPhone) {
  const time = await page.evaluate(async () => {
    const opened = performance.now()
    const frames = document.querySelectorAll('.page').length
    window.device.openLink('sorvek://subPackages/order/orderPersonInfo')
    while (document.querySelectorAll('.page').length === frames) {
      await new Promise((resolve) => setTimeout(resolve))
    }
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
    // A link waits 10 ms before it is followed.
    return performance.now() - opened - 10
  })
  await page.evaluate(() => window.device.back())
  await page.waitForFunction(() => document.querySelectorAll('.page').length === 1)
  return time
}

async function memory({ page, devtools }: SlowPhone) {
  await devtools.send('HeapProfiler.collectGarbage')
  await page.waitForTimeout(300)
  await devtools.send('HeapProfiler.collectGarbage')
  return (await devtools.send('Runtime.getHeapUsage')).usedSize
}
