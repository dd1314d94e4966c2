import { squareFeed } from '../../sandbox/world/community/posts.ts'
import { over, type Samples } from '../samples.ts'

export default {
  'subPackages/community/reportSq': (user) => ({ id: squareFeed(user.id)[0].id, type: 5 }),
  'subPackages/community/search': () => ({ searchType: 9 }),
  'subPackages/community/addMap': () => over('subPackages/community/release_img'),
} satisfies Samples
