import { allClasses, type LiveClass } from '../../sandbox/world/live/classes.ts'
import { itemOf } from '../../sandbox/world/live/views.ts'
import { from, over, type Samples } from '../samples.ts'

const first = (status: LiveClass['status']) => allClasses().find((live) => live.status === status)!

export default {
  'subPackages/live/living/living': () =>
    from('subPackages/live/index/index', (view) =>
      view.getByRole('button', { name: '进入直播间' }).click(),
    ),
  'subPackages/live/live/live': () => over('subPackages/live/living/living'),
  'subPackages/live/make/make': (user) => itemOf(first('upcoming'), user.id),
  'subPackages/live/playback/playback': (user) => itemOf(first('closed'), user.id),
  'subPackages/live/report/report': () => ({ type: 4, orderNumber: first('onAir').id }),
} satisfies Samples
