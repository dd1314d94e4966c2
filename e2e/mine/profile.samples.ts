import { personalDataOf } from '../../sandbox/world/account/personalData.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/mine/info/addName': (user) => ({ userInfo: personalDataOf(user) }),
  'subPackages/mine/info/addIntro': (user) => ({ userInfo: personalDataOf(user) }),
} satisfies Samples
