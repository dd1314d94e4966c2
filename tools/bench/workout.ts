import { leavePaused } from '../../sandbox/control/sport/openWorkout.ts'
import { kilobytes, median, type Measurements } from '../slowPhone.ts'

const live = 'subPackages/sport/RealTime'

export default {
  async fix(newPhone) {
    /** A run of so many minutes, with a point every two seconds, is opened again and goes on. */
    async function after(minutes: number) {
      leavePaused({ km: minutes / 6, minutes, points: minutes * 30 })
      const { page, devtools, open, standing } = await newPhone()
      // The receiver's beat is taken in hand, so that one fix can be timed with all that it causes.
      await page.addInitScript(() => {
        const start = window.setInterval
        const setInterval = (run: () => void, ms: number) =>
          ms === 2000 ? Object.assign(window, { nextFix: run }) && 0 : start(run, ms)
        Object.assign(window, { setInterval })
      })
      await open(`/${live}?run=Resume`)
      await standing(live)
      await page.getByRole('figure', { name: '平均配速' }).getByText('′').waitFor()
      await page.locator('#splash').waitFor({ state: 'detached' })

      const work = async () => {
        const { metrics } = await devtools.send('Performance.getMetrics')
        return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
      }
      const memory = async () => {
        await devtools.send('HeapProfiler.collectGarbage')
        return (await devtools.send('Runtime.getHeapUsage')).usedSize
      }
      await devtools.send('Performance.enable', { timeDomain: 'threadTicks' })
      /** The work of a moment that is long enough for the map to glide after a fix. */
      async function moment(hasFix: boolean) {
        const before = await work()
        await page.evaluate(async (moves) => {
          const { device, nextFix } = window as typeof window & { nextFix: () => void }
          if (moves) device.position.latitude += 0.00005
          if (moves) nextFix()
          await new Promise((settled) => setTimeout(settled, 400))
        }, hasFix)
        return (await work()) - before
      }
      const [busy, idle]: number[][] = [[], []]
      for (let fix = 0; fix < 25; fix++) {
        busy.push(await moment(true))
        idle.push(await moment(false))
      }
      const found = { time: median(busy) - median(idle), memory: await memory() }
      await page.close()
      return found
    }

    const [early, late] = [await after(5), await after(8 * 60)]
    const aPoint = (late.memory - early.memory) / (14_400 - 150)
    return {
      'a fix in the fifth minute': `${early.time.toFixed(1)} ms`,
      'a fix after eight hours': `${late.time.toFixed(1)} ms (${(late.time / early.time).toFixed(2)} ×)`,
      'memory in the fifth minute': kilobytes(early.memory),
      'memory after eight hours': `${kilobytes(late.memory)} (${aPoint.toFixed(0)} bytes a point)`,
    }
  },
} satisfies Measurements
