import { leavePaused } from '../sandbox/control/sport/openWorkout.ts'
import { userWith, type Account } from '../sandbox/world/account/accounts.ts'
import { finish, openWorkoutOf } from '../sandbox/world/sport/openWorkout.ts'
import { workoutsOf } from '../sandbox/world/sport/workouts.ts'
import { phones } from '../sandbox/world/state.ts'
import { addTrajectory, getEndfinish } from '../src/api/sport.ts'
import { soon } from './network.ts'
import { openSample, take } from './openSample.ts'
import { follow } from './pageStack.ts'
import { control, expect, test, type Phone } from './phone.ts'
import { loadSends, type Send } from './sends.ts'

const sends = Object.fromEntries(await loadSends())

type Wish = Required<Pick<Send, 'endpoint' | 'kept'>> &
  Pick<Send, 'at' | 'before' | 'tap'> & { given?: (user: Account, phone: Phone) => unknown }

/** What is wanted again by the same call, and after how many hours. */
const wishes: [string, Wish, number][] = [
  ['is paid the same sum', sends['a withdrawal'] as Wish, 20],
  ['orders the same lesson', sends['the order of a lesson at home'] as Wish, 1],
  ['takes back a heart', sends["a circle's heart"] as Wish, 1],
  [
    'ends a run',
    {
      given: () => leavePaused({ minutes: 20 }),
      at: 'pages/index/index',
      endpoint: getEndfinish,
      tap: (view) => view.getByRole('button', { name: '取消' }).click(),
      kept: ({ id }) => workoutsOf(id).length,
    },
    1,
  ],
  [
    'starts on the treadmill',
    {
      async given({ id }, phone) {
        if (!openWorkoutOf(id)) return
        // The home tab tells that the app was ended on it.
        await phone.follow('/pages/index/index')
        await expect.poll(() => openWorkoutOf(id)!.stage, soon).toBe('paused')
        finish(id)
      },
      at: 'pages/index/index',
      endpoint: addTrajectory,
      tap: (view) => follow(view.page(), '/subPackages/sport/RealTreadmill'),
      kept: ({ id }) => Number(Boolean(openWorkoutOf(id))),
    },
    1,
  ],
]

for (const [name, { endpoint, given, at, before = [], tap, kept }, hours] of wishes)
  test(`whoever ${name} again is heard, also where the app was ended before the first answer`, async ({
    page,
    phone,
  }) => {
    const user = userWith()
    await phone.signIn()
    let isHeard = false
    await page.route(`**${endpoint.path}*`, (call) => (isHeard ? call.fallback() : call.fetch()))
    for (isHeard of [false, true]) {
      await phone.open()
      await given?.(user, phone)
      const held = kept(user)
      await openSample(page, at, user)
      for (const step of before) await take(page, step)
      await take(page, tap, { settles: false })
      await expect.poll(() => Math.abs(kept(user) - held), soon).toBe(1)
      if (isHeard) break
      await page.goto('about:blank')
      const later = hours * 3_600_000
      control.advance(later)
      phones.ahead += later
    }
  })
