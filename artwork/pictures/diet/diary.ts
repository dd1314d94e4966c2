import { badge, icon, picture, spot, type Recipe } from '../../kinds'
import {
  gold,
  green,
  grey,
  ink,
  orange,
  red,
  silver,
  slate,
  white,
  type Ground,
} from '../../palette'
import { box, circle, flat, shape, symbol, text } from '../../parts'
import { plate } from '../../world/food'

const onDisc = (emoji: string, ground: Ground) =>
  picture(
    112,
    112,
    circle(56, 56, 50, { fill: ground }),
    symbol(`emoji:${emoji}`, { x: 56, y: 55, size: 68, lifted: true }),
  )

/** Two tabs of a folder: the chosen one is white, as what lies below it. */
const tabs = (chosen: 0 | 1) =>
  picture(
    702,
    96,
    box(0, 0, 702, 96, { fill: '#FFEDE6' }),
    shape(chosen ? 'M702 0H385c-38 0-30 96-68 96h385z' : 'M0 0h317c38 0 30 96 68 96H0z', white),
    box(chosen ? 506 : 156, 78, 40, 6, { fill: red, radius: 3 }),
  )

const warmTop = (height: number) => [
  box(0, 0, 750, height, { fill: 'ember' }),
  circle(660, 150, 260, { fill: white, opacity: 0.12 }),
  circle(40, height - 60, 170, { fill: white, opacity: 0.08 }),
]

export default {
  'sorvek/3.6.5/food1.png': onDisc('green-salad', 'mint'),
  'sorvek/3.6.5/food2.png': onDisc('balance-scale', 'cream'),
  'sorvek/3.6.5/right.png': icon('ph:caret-right-bold', { size: 24, color: silver }),
  'sorvek/3.6.5/del.png': icon('ph:trash', { size: 38, color: grey }),
  'sorvek/empty/food_empty.png': spot('emoji:fork-and-knife-with-plate', {
    size: 320,
    ground: 'peach',
  }),
  'sorvek/food/plate.png': badge('ph:fork-knife-fill', { size: 148, color: orange }),
  'sorvek/food/tab0.png': tabs(0),
  'sorvek/food/tab1.png': tabs(1),
  'sorvek/food/user.png': badge('ph:user-fill', {
    size: 48,
    color: white,
    ground: 'sunset',
    round: true,
  }),

  'sorvek/food/foodsearch.png': icon('ph:magnifying-glass', { size: 36, color: grey }),
  'sorvek/search/searchdel.png': icon('ph:trash', { size: 36, color: grey }),
  'sorvek/search/remen.png': icon('ph:fire-fill', { size: 36, color: red }),
  'sorvek/food/searchfoodbg.png': picture(
    750,
    522,
    ...warmTop(522),
    ...plate(610, 300, 108, 'green-salad'),
    ...plate(506, 168, 50, 'strawberry'),
    symbol('ph:sparkle-fill', { x: 700, y: 160, size: 34 }),
  ),
  'sorvek/food/fooddetailbg.png': picture(750, 500, ...warmTop(500)),

  'sorvek/food/vs.png': picture(
    132,
    132,
    circle(66, 66, 66, { fill: white }),
    circle(66, 66, 54, { fill: 'sunset' }),
    text('VS', 66, 82, { size: 44, align: 'middle' }),
  ),
  'sorvek/food/del.png': badge('ph:x-bold', { size: 36, color: white, ground: slate, round: true }),
  'sorvek/food/up.png': icon('ph:arrow-up-bold', { size: 20, color: red }),
  'sorvek/food/down.png': icon('ph:arrow-down-bold', { size: 20, color: green }),

  'sorvek/food/foorbg.png': picture(750, 720, box(0, 0, 750, 720, { fill: 'dawn' })),
  'sorvek/food/foodtopbg.png': picture(
    260,
    200,
    flat(150, 100, 104, 92, white, 0.3),
    ...plate(160, 96, 76, 'tomato-eggs'),
    ...plate(58, 130, 42, 'broccoli'),
    symbol('ph:sparkle-fill', { x: 56, y: 44, size: 26, color: gold }),
  ),
  'sorvek/food/logotitle.png': picture(
    400,
    120,
    text('好好吃饭，轻松享瘦', 0, 54, { size: 44, color: ink }),
    text('记下每一餐，看见每一点改变', 0, 100, { size: 25, color: slate, bold: false }),
  ),
  'sorvek/food/topicon0.png': onDisc('balance-scale', 'cream'),
  'sorvek/food/topicon1.png': onDisc('open-book', 'sky'),
  'sorvek/food/food_add.png': badge('ph:plus-bold', {
    size: 112,
    color: white,
    ground: 'red',
    round: true,
  }),
  'sorvek/food/foodicon0.png': onDisc('sandwich', 'cream'),
  'sorvek/food/foodicon1.png': onDisc('bento-box', 'peach'),
  'sorvek/food/foodicon2.png': onDisc('green-salad', 'mint'),
  'sorvek/food/foodicon3.png': onDisc('red-apple', 'rose'),
} satisfies Record<string, Recipe>
