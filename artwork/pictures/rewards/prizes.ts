import { spot } from '../../kinds'

const prize = (name: string) => spot(`emoji:${name}`, { size: 200 })

/** What the backend in a box gives away. */
export default {
  'world/prizes/lesson.png': prize('ticket'),
  'world/prizes/energy.png': prize('high-voltage'),
  'world/prizes/cash.png': prize('red-envelope'),
  'world/prizes/bottle.png': prize('cup-with-straw'),
  'world/prizes/coupon.png': prize('admission-tickets'),
  'world/prizes/card.png': prize('credit-card'),
  'world/prizes/earphones.png': prize('headphone'),
  'world/prizes/watch.png': prize('watch'),
  'world/prizes/mat.png': prize('woman-in-lotus-position'),
}
