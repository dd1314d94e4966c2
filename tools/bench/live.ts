import { setTimeout as wait } from 'node:timers/promises'
import { remark, silence, watchedBy } from '../../sandbox/control/live/room.ts'
import type { Measurements } from '../slowPhone.ts'

const linesASecond = 20
const minutes = Number(process.env.MINUTES ?? 5)

export default {
  async busyRoom(newPhone) {
    silence()
    const { page, devtools, open } = await newPhone({ motion: true })
    await open('/subPackages/live/index/index')
    await page.getByRole('button', { name: '进入直播间' }).click()
    await page.getByRole('button', { name: '继续' }).click()
    await page.waitForFunction(() => document.querySelector('video')!.currentTime > 5, null, {
      timeout: 120_000,
    })

    const counter = await page.evaluateHandle(() => {
      const seen = { frames: 0, since: performance.now() }
      const count = () => {
        seen.frames++
        requestAnimationFrame(count)
      }
      requestAnimationFrame(count)
      return seen
    })

    const live = watchedBy()
    const found: Record<string, string> = {}
    let said = 0
    for (let minute = 1; minute <= minutes; minute++) {
      await counter.evaluate((seen) => Object.assign(seen, { frames: 0, since: performance.now() }))
      const began = Date.now()
      for (let line = 1; line <= 60 * linesASecond; line++) {
        remark(live, `${'坚持住，'.repeat(line % 7)}第${++said}句`, line)
        await wait(began + (line * 1000) / linesASecond - Date.now())
      }
      const rate = await counter.evaluate(
        ({ frames, since }) => (frames * 1000) / (performance.now() - since),
      )
      await page.getByText(`第${said}句`).waitFor()
      await devtools.send('HeapProfiler.collectGarbage')
      const { nodes } = await devtools.send('Memory.getDOMCounters')
      found[`minute ${minute}, ${said} lines`] =
        `${rate.toFixed(0)} frames a second, ${nodes} nodes`
    }
    return found
  },
} satisfies Measurements
