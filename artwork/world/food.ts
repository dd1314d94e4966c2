import { picture } from '../kinds'
import { pastels, white } from '../palette'
import { box, circle, group, symbol, type Part } from '../parts'
import { named, pick } from '../seed'
import { cooked } from './cooking'

const emoji = (
  'avocado bacon banana beans bell-pepper bento-box beverage-box blueberries bowl-with-spoon ' +
  'bread broccoli brown-mushroom bubble-tea burrito butter carrot cheese-wedge cherries ' +
  'chestnut chocolate-bar coconut cooked-rice cookie cooking crab croissant cucumber ' +
  'cup-with-straw cupcake curry-rice cut-of-meat doughnut dumpling ear-of-corn egg eggplant ' +
  'fish fish-cake-with-swirl flatbread french-fries fried-shrimp garlic ginger-root ' +
  'glass-of-milk grapes green-apple green-salad hamburger honey-pot hot-beverage hot-dog ' +
  'hot-pepper kiwi-fruit leafy-green lemon lobster mango meat-on-bone melon moon-cake ' +
  'mushroom oden onion oyster pancakes pea-pod peach peanuts pear pineapple pizza popcorn ' +
  'pot-of-food potato poultry-leg red-apple rice-ball roasted-sweet-potato sandwich ' +
  'shallow-pan-of-food shortcake shrimp soft-ice-cream spaghetti squid steaming-bowl ' +
  'strawberry stuffed-flatbread sushi tangerine teacup-without-handle tomato ' +
  'tropical-drink watermelon'
).split(' ')

/** A seed that begins with one of these shows that dish: `bento-box-3`. */
export const dishes = [...emoji, ...Object.keys(cooked)]

export const plate = (x: number, y: number, radius: number, dish: string): Part[] => [
  circle(x, y, radius, { fill: white, lifted: true }),
  circle(x, y, radius * 0.76, { fill: 'paper' }),
  dish in cooked
    ? group({ x, y, scale: radius / 190 }, ...cooked[dish])
    : symbol(`emoji:${dish}`, { x, y, size: radius * 1.16 }),
]

export const dishOf = (seed: string) => named(seed, dishes)

export const dish = (seed: string) =>
  picture(
    480,
    480,
    box(0, 0, 480, 480, { fill: pick(`ground of ${seed}`, pastels) }),
    ...plate(240, 236, 196, dishOf(seed)),
  )
