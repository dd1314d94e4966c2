import { refuse } from '../../answer'
import { button } from '../../controls'
import { alarmsOf, messagesFor } from '../../world/safety/alarms'
import { timeText } from '../../world/state'

export const controls = [
  button('查看最新报警记录', ({ user }) => {
    const { at, address } = alarmsOf(user.id).at(-1) ?? refuse('还没有报过警')
    return `${timeText(at)} ${address || '位置未知'}`
  }),
  button('查看紧急联系人收到的短信', ({ user }) => {
    const sent = messagesFor(user.id)
    const { text } = sent.at(-1) ?? refuse('还没有发出过短信：请先添加紧急联系人，再报警')
    const numbers = new Set(sent.filter((one) => one.text === text).map(({ to }) => to))
    return `发给 ${[...numbers].join('、')}：${text}`
  }),
]
