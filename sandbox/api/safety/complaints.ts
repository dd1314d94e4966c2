import { informCauseList, informSave } from '../../../src/api/community'
import { processProgressDetail, processProgressList } from '../../../src/api/common'
import { answer, page, refuse } from '../../answer'
import { causesOf, complain, complaintsOf, isSettled } from '../../world/safety/complaints'
import { timeText } from '../../world/state'

answer(informCauseList, ({ query }) => causesOf(Number(query.type)))
answer(informSave, ({ user, body }) => complain(user.id, body))

// The app asks for no page, and gets them all.
answer(processProgressList, ({ query, user }) => {
  const records = complaintsOf(user.id)
    .filter((complaint) => isSettled(complaint) === (query.progress === '2'))
    .map(({ id, causes, content, reached }) => ({
      id,
      cause: causes.join(','),
      processStatus: reached.length - 1,
      content,
      createTime: timeText(reached[0]),
    }))
  return page(records, { size: records.length })
})

const steps = [
  {
    title: '已收到你的投诉',
    stateName: '已提交',
    messageContent: '提交成功，平台将尽快安排专人跟进。',
  },
  {
    title: '平台正在核实处理',
    stateName: '处理中',
    messageContent: '客服已受理，正在向相关方核实情况，请保持电话畅通。',
  },
  {
    title: '你的投诉已处理完成',
    stateName: '已处理',
    messageContent: '平台已完成核实，并按平台规则作出处理。感谢你的监督。',
  },
]

// Only the steps reached: the app draws the first three as reached, whatever they say.
answer(processProgressDetail, ({ query, user }) => {
  const { reached } =
    complaintsOf(user.id).find(({ id }) => id === query.id) ?? refuse('投诉记录不存在')
  return {
    title: steps[reached.length - 1].title,
    detailDtoList: reached.map((at, step) => {
      const { stateName, messageContent } = steps[step]
      return { stateName, messageContent, showTime: timeText(at) }
    }),
  }
})
