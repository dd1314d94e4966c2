import dayjs from 'dayjs'
import { now } from '../state'

/** From Sunday to Saturday. */
const lines = [
  '认真运动的人，自带光芒',
  '新的一周，从流汗开始',
  '每一滴汗水，都不会白流',
  '今天的我，比昨天更强一点',
  '坚持下去，身体会给你答案',
  '把时间交给热爱，把汗水留给今天',
  '动起来，遇见更好的自己',
]

/** The line that today's posters carry. */
export const copyOfToday = () => lines[dayjs(now()).day()]
