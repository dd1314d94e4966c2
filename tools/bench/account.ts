import { kilobytes, median, ms, type Measurements, type SlowPhone } from '../slowPhone.ts'

export default {
  async login(newPhone) {
    // The sandbox draws its pictures when they are first asked for.
    const first = await newPhone({ signedOut: true })
    await first.open()
    await first.page.waitForLoadState('networkidle', { timeout: 60_000 })
    await first.page.close()

    const starts = []
    for (let count = 0; count < 7; count++) {
      starts.push(await start(await newPhone({ signedOut: true, mobileNetwork: true })))
    }
    const times = starts.map(({ time }) => time)
    const { files, bytes } = starts[0]
    return {
      'the login stands after': `${ms(median(times))} (best ${ms(Math.min(...times))})`,
      'loaded until then': `${kilobytes(bytes)} in ${files} files`,
    }
  },
} satisfies Measurements

/** Until the carrier's page is drawn, and the splash screen no longer takes the taps. */
async function start({ page, open }: SlowPhone) {
  await open()
  const standing = await page.waitForFunction(() => {
    if (!document.querySelector('.carrier-page')) return
    if (document.querySelector('#splash:not(.leaving)')) return
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const bytes = files.reduce((sum, file) => sum + file.transferSize, 0)
    return { time: performance.now(), files: files.length, bytes }
  })
  const found = (await standing.jsonValue())!
  await page.close()
  return found
}
