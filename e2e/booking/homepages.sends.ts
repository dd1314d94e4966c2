import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { setNickname } from '../../src/api/mineSettings.ts'
import { updFitnessInfo } from '../../src/api/order.ts'
import { fill, over } from '../samples.ts'
import type { Send } from '../sends.ts'

const { id, name } = coachNamed('林知远')

export default {
  'a remark name': {
    at: [
      'subPackages/coachOrUser/addName',
      over('subPackages/coachOrUser/detail', { query: { id, name } }),
    ],
    endpoint: setNickname,
    before: [fill('请输入备注最多10个字符', '深蹲老师')],
    tap: '保存',
    below: '深蹲老师',
  },
  'the fitness profile': {
    at: ['subPackages/order/orderPersonInfo', over('subPackages/mine/figure', { query: {} })],
    endpoint: updFitnessInfo,
    before: [fill('请输入身高', '181')],
    tap: '保存',
    below: '181',
  },
} satisfies Record<string, Send>
