import { postCategory } from '../../src/api/community'
import { squareFeed } from '../../sandbox/world/community/posts.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/community/videoLook': (user) => ({
    id: squareFeed(user.id).find(({ category }) => category === postCategory.video)!.id,
    type: 2,
  }),
} satisfies Samples
