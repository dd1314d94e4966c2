import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { effortOf } from '../../sandbox/world/sport/efforts.ts'
import { keepWorkout } from '../../sandbox/world/sport/workouts.ts'
import { now } from '../../sandbox/world/state.ts'
import { outdoorRun } from '../../src/api/sports.ts'
import { median, ms, type Measurements } from '../slowPhone.ts'

export default {
  /** Eight hours with a fix every two seconds, opened for the first time on its phone. */
  async longSummary(newPhone) {
    const { id } = keepWorkout({
      ...effortOf({
        projectType: outdoorRun.projectType,
        km: 64,
        minutes: 480,
        pauses: 3,
        points: 14_400,
      }),
      ...{ userId: demoUser.id, startedAt: now() - 8 * 3_600_000, finishedAt: now() },
    })!
    const runs: number[][] = []
    for (let run = 0; run < 5; run++) {
      const { page, open, standing } = await newPhone()
      await open('/subPackages/mine/setup/about/introduce')
      await standing('subPackages/mine/setup/about/introduce')
      await page.locator('#splash').waitFor({ state: 'detached' })
      runs.push(
        await page.evaluate(async (link) => {
          const since = performance.now()
          async function until(...parts: string[]) {
            do await new Promise(requestAnimationFrame)
            while (!parts.every((part) => document.querySelector(part)))
            return performance.now() - since
          }
          window.device.openLink(link)
          return [
            await until('tbody tr', '.leaflet-overlay-pane path'),
            await until('.line-chart canvas[width]'),
          ]
        }, `sorvek://subPackages/sport/endInfo?id=${id}&type=1`),
      )
      await page.close()
    }
    return {
      'track, figures and bars (target 1000)': ms(median(runs.map(([shown]) => shown))),
      'the chart below them': ms(median(runs.map(([, charted]) => charted))),
    }
  },
} satisfies Measurements
