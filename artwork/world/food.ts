import { picture } from '../kinds'
import { pastels, white } from '../palette'
import { box, circle, symbol, type Part } from '../parts'
import { named, pick } from '../seed'

/** A seed that begins with one of these shows that dish: `bento-box-3`. */
const dishes = (
  'avocado banana bento-box blueberries bread broccoli bowl-with-spoon carrot cheese-wedge cherries ' +
  'chocolate-bar cooked-rice cooking cucumber cupcake curry-rice dumpling ear-of-corn egg ' +
  'eggplant fish french-fries fried-shrimp glass-of-milk grapes green-apple green-salad hamburger ' +
  'hot-beverage kiwi-fruit mango meat-on-bone moon-cake mushroom oyster pancakes ' +
  'peach peanuts pear pineapple pizza potato poultry-leg red-apple rice-ball roasted-sweet-potato ' +
  'sandwich shallow-pan-of-food spaghetti steaming-bowl strawberry sushi tangerine tomato ' +
  'watermelon cut-of-meat bubble-tea'
).split(' ')

export const plate = (x: number, y: number, radius: number, dish: string): Part[] => [
  circle(x, y, radius, { fill: white, lifted: true }),
  circle(x, y, radius * 0.76, { fill: 'paper' }),
  symbol(`emoji:${dish}`, { x, y, size: radius * 1.16 }),
]

export const dishOf = (seed: string) => named(seed, dishes)

export const dish = (seed: string) =>
  picture(
    480,
    480,
    box(0, 0, 480, 480, { fill: pick(`ground of ${seed}`, pastels) }),
    ...plate(240, 236, 196, dishOf(seed)),
  )
