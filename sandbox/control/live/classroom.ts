import { refuse } from '../../answer'
import { button, choice, typed } from '../../controls'
import { coachSays, command, hasRoom, isAttended } from '../../world/live/classroom'
import { happen, ordersOf, type Order } from '../../world/orders/orders'
import { statusName, type StepName } from '../../world/orders/stages'

export { coachSays, command }

const attendedBy = (userId: string) =>
  ordersOf(userId).find((order) => hasRoom(order) && isAttended(order)) ??
  refuse('请先进入线上私教的教室')

/** The coach begins the lesson, or goes on after a pause. */
export const goOn = (order: Order) =>
  happen(order, order.stage === 'paused' ? 'resume' : 'start', 'coach')
const inClass = (step: StepName) => (order: Order) => {
  if (['ready', 'paused'].includes(order.stage))
    refuse(`课程${statusName(order.kind, order.stage)}，请先开始或继续`)
  happen(order, step, 'coach')
}
export const pause = inClass('pause')
export const finish = inClass('finish')

export const controls = [
  choice('线上私教', { 开始或继续: goOn, 暂停: pause, 下课: finish }, ({ user }, act) =>
    act(attendedBy(user.id)),
  ),
  button('教练请我出镜', ({ user }) => command(attendedBy(user.id), 'UserStartCourse')),
  typed('教练在教室发言', '膝盖对准脚尖，很好', ({ user }, text) =>
    coachSays(attendedBy(user.id), text),
  ),
  choice(
    '教室通知我',
    {
      设为管理员: ['AddAdmin', '您已被教练设为管理员'],
      禁言: ['LiveUserBanned', '您已被管理员禁言'],
      请出: ['Kickout', '您已被管理员请出教室'],
      拉黑: ['AddBlack', '您已被管理员拉黑，无法继续上课'],
    },
    ({ user }, [name, content]) => command(attendedBy(user.id), name, content),
  ),
  choice(
    '关闭教室',
    { 课程后台: 'webCloseOnlineLive', 直播后台: 'WebCloseLive', 官方: 'OfficialCloseLive' },
    ({ user }, name) => command(attendedBy(user.id), name, '教练的网络出现故障'),
  ),
]
