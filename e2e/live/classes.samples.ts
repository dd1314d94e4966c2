import { allClasses, type LiveClass } from '../../sandbox/world/live/classes.ts'
import { itemOf } from '../../sandbox/world/live/views.ts'
import type { Samples } from '../samples.ts'

const first = (status: LiveClass['status']) => allClasses().find((live) => live.status === status)!

export default {
  'subPackages/live/living/living': (user) => itemOf(first('onAir'), user.id),
  'subPackages/live/make/make': (user) => itemOf(first('upcoming'), user.id),
  'subPackages/live/playback/playback': (user) => itemOf(first('closed'), user.id),
  'subPackages/live/report/report': () => ({ type: 4, orderNumber: first('onAir').id }),
} satisfies Samples
