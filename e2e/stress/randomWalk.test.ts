import dayjs from 'dayjs'
import { now } from '../../sandbox/world/state.ts'
import { test } from '../line.ts'
import { control, expect } from '../phone.ts'
import { chanceOf } from './chance.ts'
import { tourOf } from './tour.ts'
import { startWalk } from './walk.ts'

/** `SEED=7,8 STEPS=4000` walks further: so many moves a seed reach every page. */
const seeds = (process.env.SEED ?? '1').split(',').map(Number)
const steps = Number(process.env.STEPS ?? 300)
/** `PAGES=wallet/` leads only to routes that match. */
const only = process.env.PAGES ?? ''
const stepsAVisit = 12

/** They share a seed's steps and its tour. */
const walkers = [
  { platform: 'android', account: 'the demo user', who: '13800138000', permissionAnswer: 'allow' },
  { platform: 'ios', account: 'the demo user', who: '13800138000', permissionAnswer: 'allow' },
  { platform: 'android', account: 'a new user', who: '13900001111', permissionAnswer: 'ask' },
  { platform: 'ios', account: 'a new user', who: '13900001111', permissionAnswer: 'ask' },
] as const

test.use({ contextOptions: { reducedMotion: 'no-preference' }, actionTimeout: 3000 })

for (const seed of seeds) {
  walkers.forEach(({ platform, account, who, permissionAnswer }, turn) => {
    const title = `${account} walks at random on ${platform}, seed ${seed}`
    test(title, async ({ page, phone, faults, relay }) => {
      test.setTimeout(120_000 + steps * 1000)
      const chance = chanceOf(seed * walkers.length + turn)
      // The seed chooses the day of the week and the hour too.
      const start = dayjs().add(1, 'week').day(chance.between(0, 6)).hour(chance.between(0, 23))
      control.advance(start.startOf('hour').diff(now()))
      await phone.device({ platform, permissionAnswer })

      const walk = await startWalk({
        ...{ page, phone, faults, chance, platform, who },
        cutLine: relay.cut,
      })
      const routes = tourOf(chanceOf(seed)).filter((route) => route.match(only))
      for (let visit = turn; visit * stepsAVisit < steps; visit += walkers.length) {
        await walk.visit(routes[visit % routes.length], stepsAVisit)
      }
      await walk.end()

      test.info().annotations.push({
        type: `${walk.trail.length} moves`,
        description: [...walk.seen].join(' '),
      })
      const again = `SEED=${seed} STEPS=${steps} PAGES='${only}' npm run test:e2e -- stress -g '${title}'`
      const report = [...walk.findings.values(), `To walk it again: ${again}`].join('\n\n')
      expect(walk.findings.size, report).toBe(0)
    })
  })
}
