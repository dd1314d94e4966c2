import { shareList, type ShareScriptCategory } from '../../../src/api/community'
import { answer } from '../../answer'

const scripts: Record<string, string> = {
  2: '跟着标准示范练，每个动作都到位',
  3: '专业私教上门教，和我一起动起来',
  5: '来看看这条动态，一起记录每一次进步',
  7: '找到同频的运动搭子，一起坚持更容易',
} satisfies Record<ShareScriptCategory, string>

answer(shareList, ({ query }) => ({ content: scripts[query.scriptCategory] }))
