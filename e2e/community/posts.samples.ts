import { squareFeed } from '../../sandbox/world/community/posts.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/community/trends_img': (user) => ({ id: squareFeed(user.id)[0].id }),
} satisfies Samples
