import { squareFeed } from '../../sandbox/world/community/posts.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/community/videoLook': (user) => ({
    id: squareFeed(user.id).find(({ category }) => category === 1)!.id,
    type: 2,
  }),
} satisfies Samples
