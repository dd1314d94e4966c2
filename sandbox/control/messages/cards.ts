import dayjs from 'dayjs'
import { refuse } from '../../answer'
import { button, choice } from '../../controls'
import { userWith, type Account } from '../../world/account/accounts'
import { coaches } from '../../world/booking/coaches'
import { send } from '../../world/messages/chat'
import { addressed } from '../../world/messages/chatCards'
import { offerAgain } from '../../world/messages/orderCards'
import { ordersOf } from '../../world/orders/orders'
import { pastOrder } from '../../world/orders/past'
import { forgetFitness } from '../../world/safety/fitness'
import { sendProfile } from '../../world/safety/sentProfiles'
import { shareCourse } from '../../world/training/courses'
import { seededCourse } from '../../world/training/courseSeeds'
import { write } from './chat'

const [lin] = coaches

const latestOrder = ({ id }: Account) =>
  ordersOf(id).find(({ coach }) => coach) ?? refuse('请先向教练下一个订单')

function offer(user: Account, course: '上门增肌力量' | '增肌力量私教') {
  const order = pastOrder({ userId: user.id, course, coach: lin, stage: 'unpaid' })
  send(lin.id, addressed(offerAgain(order), lin.id, user.id))
}

/** Each card that a chat can show. All but the request, which follows an order, come from 林知远. */
const cards = {
  索要健身信息(user: Account) {
    const { number, coach } = latestOrder(user)
    write('askForFitnessInfo', number, { from: coach!.id, to: user.id })
  },
  课前健身信息: (user: Account) => sendProfile(user.id, lin.id),
  重新下单上门课: (user: Account) => offer(user, '上门增肌力量'),
  重新下单场馆课: (user: Account) => offer(user, '增肌力量私教'),
  分享的课程(user: Account) {
    shareCourse(seededCourse('15分钟居家燃脂'), user.id)
  },
  教练周报(user: Account) {
    write('weeklyReport', dayjs().subtract(1, 'week').format('YYYY-MM-DD'), { to: user.id })
  },
}

export type CardName = keyof typeof cards

export const sendCard = (name: CardName, phone?: string) => void cards[name](userWith(phone))

/** The user has no fitness profile, as if the first login had never asked for one. */
export const takeAwayProfile = (phone?: string) => forgetFitness(userWith(phone).id)

export const controls = [
  choice('聊天卡片', cards, ({ user }, card) => void card(user)),
  button('清除课前健身信息', ({ user }) => takeAwayProfile(user.phone)),
]
