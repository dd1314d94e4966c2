import type { Locator, Page } from '@playwright/test'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { effortOf, type Plan } from '../../sandbox/world/sport/efforts.ts'
import { detailOf } from '../../sandbox/world/sport/views.ts'
import { keepWorkout } from '../../sandbox/world/sport/workouts.ts'
import { now } from '../../sandbox/world/state.ts'
import { outdoorRun } from '../../src/api/sports.ts'
import { colors } from '../../src/styles/tokens.ts'

/** A workout of the demo user that has just ended, with the link to its summary. */
export function recorded(plan: Partial<Plan> = {}) {
  const effort = effortOf({ projectType: outdoorRun.projectType, km: 3.3, minutes: 20, ...plan })
  const times = { startedAt: now() - effort.seconds * 1000, finishedAt: now() }
  const workout = keepWorkout({ ...effort, ...times, userId: demoUser.id })!
  const summary = `/subPackages/sport/endInfo?id=${workout.id}&type=${workout.projectType + 1}`
  return { id: workout.id, summary, ...detailOf(workout) }
}

export const panel = (on: Page | Locator, name: string) => on.getByRole('region', { name })

/** The bar in the row that shows a time. */
export const barOf = (on: Page | Locator, time: string) =>
  on.getByRole('row').filter({ hasText: time }).first().locator('i')

export const [red, green] = [colors.primary, colors.success].map((color) => {
  const channels = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16))
  return `rgb(${channels.join(', ')})`
})
