import { picture, spot } from '../../kinds'
import { circle } from '../../parts'
import { ware, type Colour, type Ware } from '../../world/goods'

const prize = (name: string) => spot(`emoji:${name}`, { size: 200 })
const thing = (name: Ware, colour: Colour) =>
  picture(
    200,
    200,
    circle(100, 100, 92, { fill: 'rose' }),
    ware(name, colour, { x: 100, y: 170, scale: 0.37 }),
  )

/** What the backend in a box gives away. */
export default {
  'world/prizes/lesson.png': prize('ticket'),
  'world/prizes/energy.png': prize('high-voltage'),
  'world/prizes/cash.png': prize('red-envelope'),
  'world/prizes/bottle.png': thing('bottle', 'red'),
  'world/prizes/coupon.png': prize('admission-tickets'),
  'world/prizes/card.png': prize('credit-card'),
  'world/prizes/earphones.png': thing('earphones', 'blue'),
  'world/prizes/watch.png': thing('watch', 'orange'),
  'world/prizes/mat.png': thing('mat', 'purple'),
}
