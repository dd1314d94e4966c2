import { backdrop, picture, sceneParts, subject, type Recipe } from '../kinds'
import { red, white, type Ground } from '../palette'
import { box, circle, group, stroke, symbol, text, type Part } from '../parts'
import { appIcon } from '../brand'
import { exercises, type ExerciseName } from '../clips/exercises'
import { middleOf } from '../clips/figure'
import { athlete, illustration } from '../poses'
import { named, pick } from '../seed'

interface Sport {
  grounds: Ground[]
  /** Exercises, each at its most telling moment. */
  poses: [what: ExerciseName, phase: number][]
  gear: string
}

/** A seed that begins with one of these shows that sport, with the pose and sex that it names: `yoga-tree-f-3`. */
// prettier-ignore
const sports: Record<string, Sport> = {
  strength: { grounds: ['red', 'blue'], gear: 'ph:barbell-fill', poses: [['press', 0], ['lunge', 0.5], ['swing', 0.5]] },
  yoga: { grounds: ['violet', 'teal', 'pink'], gear: 'ph:flower-lotus-fill', poses: [['tree', 0.25], ['warrior', 0.25], ['side-bend', 0.2]] },
  run: { grounds: ['blue', 'sunset'], gear: 'ph:sneaker-move-fill', poses: [['jog', 0.375]] },
  hike: { grounds: ['green', 'teal'], gear: 'ph:mountains-fill', poses: [['jog', 0]] },
  ride: { grounds: ['sunset', 'blue'], gear: 'ph:bicycle-fill', poses: [['cycling', 0]] },
  swim: { grounds: ['blue', 'teal'], gear: 'ph:waves-bold', poses: [['side-bend', 0.2]] },
  boxing: { grounds: ['night', 'red'], gear: 'ph:boxing-glove-fill', poses: [['jab-cross', 0.5], ['front-kick', 0.5]] },
  dance: { grounds: ['pink', 'violet'], gear: 'ph:music-notes-fill', poses: [['step-touch', 0.125], ['arm-wave', 0.25]] },
  hiit: { grounds: ['sunset', 'red'], gear: 'ph:lightning-fill', poses: [['jumping-jack', 0.5], ['high-knees', 0]] },
  ball: { grounds: ['green', 'sunset'], gear: 'ph:basketball-fill', poses: [['high-knees', 0.5]] },
}

const sexes = ['f', 'm'] as const

/** 16:9, without words: the page writes the course's name, on the left. */
export function course(seed: string): Recipe {
  const { grounds, poses, gear } = sports[named(seed, Object.keys(sports))]!
  const [what, phase] =
    poses.find(([name]) => seed.includes(name)) ?? pick(`pose of ${seed}`, poses)
  // Lists cut a course's cover to a square, but a live class's to a strip with a longer title.
  const [x, y, scale] = seed.includes('-live-') ? [670, 452, 0.8] : [560, 492, 0.98]
  return picture(
    960,
    540,
    box(0, 0, 960, 540, { fill: pick(`ground of ${seed}`, grounds) }),
    ...pick(`pattern of ${seed}`, patterns)(x),
    symbol(gear, { x: 220, y: 300, size: 330, opacity: 0.13, turn: -14 }),
    athlete(what, {
      x: x - middleOf(exercises[what]) * scale,
      y,
      scale,
      phase,
      sex: sexes.find((sex) => seed.includes(`-${sex}-`)) ?? pick(`athlete of ${seed}`, sexes),
    }),
  )
}

/** Soft shapes behind the athlete, who stands at `x`. */
const patterns: ((x: number) => Part[])[] = [
  (x) => [
    circle(x, 270, 330, { fill: white, opacity: 0.08 }),
    circle(x, 270, 225, { fill: white, opacity: 0.1 }),
  ],
  (x) => [
    circle(x + 120, 90, 260, { fill: white, opacity: 0.1 }),
    circle(960 - x, 560, 200, { fill: white, opacity: 0.08 }),
  ],
  (x) =>
    [0, 1, 2].map((i) =>
      stroke(`M${x - 420 + i * 190} 640L${x + 20 + i * 190} -100`, white, 84, 0.06 + i * 0.02),
    ),
]

interface Banner {
  ground: Ground
  symbol: string
  headline: string
  line: string
}

/** Each tells what a tap on it leads to. */
// prettier-ignore
const banners: Record<string, Banner> = {
  coupons: { ground: 'red', symbol: 'emoji:wrapped-gift', headline: '私教体验季', line: '三张好券，送给想动起来的你' },
  guide: { ground: 'sunset', symbol: 'figure:jumping', headline: '新人指南', line: '五件小事，带你轻松上手' },
  charity: { ground: 'teal', symbol: 'figure:running', headline: '城市公益跑', line: '用脚步为城市加油' },
  run: { ground: 'blue', symbol: 'figure:running', headline: '出门跑一跑', line: '轨迹、配速和消耗自动记下' },
  diary: { ground: 'green', symbol: 'emoji:green-salad', headline: '吃对了\n练才有用', line: '三餐记录，热量一目了然' },
  square: { ground: 'violet', symbol: 'figure:yoga', headline: '逛逛运动广场', line: '看看大家今天练了什么' },
  circles: { ground: 'pink', symbol: 'figure:jumping', headline: '加入圈子\n一起练', line: '有人一起，更容易坚持' },
  foods: { ground: 'green', symbol: 'emoji:avocado', headline: '查查热量', line: '吃之前，心里先有数' },
  actions: { ground: 'sunset', symbol: 'figure:lunging', headline: '跟着动作库练', line: '按部位查找，每个都有示范' },
  coach: { ground: 'red', symbol: 'figure:lifting', headline: '教练到家\n在家也能练', line: '首次体验 49 元起' },
  care: { ground: 'blue', symbol: 'figure:boxing', headline: '安心上好\n每一节课', line: '教练实名认证，资质可查' },
}

/** A banner below the status bar and the top bar, and above the card that overlaps its end. */
export function hero(seed: string): Recipe {
  const content = banners[named(seed, Object.keys(banners))]!
  return picture(
    1500,
    896,
    ...backdrop({ width: 1500, height: 896, ground: content.ground }),
    group({ y: 290 }, ...subject({ width: 1500, height: 520, ...content })),
  )
}

/** The start-up's advert. A short phone cuts 150 off each end, and has its skip button down to 320. */
export const launch = picture(
  750,
  1624,
  ...sceneParts({ width: 750, height: 1624, ground: 'red' }),
  text('运动焕新季', 375, 430, { size: 104, align: 'middle' }),
  text('私教课 首节 49 元', 375, 510, { size: 46, align: 'middle', bold: false }),
  circle(375, 900, 330, { fill: white, opacity: 0.1 }),
  circle(375, 900, 240, { fill: white, opacity: 0.1 }),
  illustration('figure:running', { x: 375, y: 900, size: 480 }),
  symbol('emoji:cherry-blossom', { x: 110, y: 650, size: 96, turn: -16 }),
  symbol('emoji:cherry-blossom', { x: 655, y: 1130, size: 70, turn: 20 }),
  symbol('emoji:sparkles', { x: 640, y: 620, size: 80 }),
  group(
    { y: 1340 },
    appIcon(270, 0, 76, { ground: 'paper', color: red }),
    text('Sorvek', 328, 19, { size: 54 }),
  ),
)
