import { backdrop, picture, scene, sceneParts, subject, type Recipe } from '../kinds'
import { red, white, type Ground } from '../palette'
import { box, circle, flat, group, inside, stroke, symbol, text, type Part } from '../parts'
import { appIcon } from '../brand'
import { named, pick } from '../seed'

interface Sport {
  grounds: Ground[]
  athletes: string[]
  gear: string
  /** The athletes stand in a landscape of their own: it gets round corners and no shadow. */
  landscape?: boolean
}

/** A seed that begins with one of these shows that sport: `yoga-3`. */
const sports: Record<string, Sport> = {
  strength: {
    grounds: ['red', 'night'],
    athletes: ['man-lifting-weights', 'woman-lifting-weights'],
    gear: 'ph:barbell-fill',
  },
  yoga: {
    grounds: ['violet', 'teal', 'pink'],
    athletes: ['woman-in-lotus-position', 'man-in-lotus-position'],
    gear: 'ph:flower-lotus-fill',
  },
  run: {
    grounds: ['blue', 'sunset'],
    athletes: ['woman-running-facing-right', 'man-running-facing-right'],
    gear: 'ph:sneaker-move-fill',
  },
  hike: {
    grounds: ['green', 'teal'],
    athletes: ['man-climbing', 'woman-climbing'],
    gear: 'ph:mountains-fill',
    landscape: true,
  },
  ride: {
    grounds: ['sunset', 'blue'],
    athletes: ['woman-biking', 'man-biking'],
    gear: 'ph:bicycle-fill',
  },
  swim: {
    grounds: ['blue', 'teal'],
    athletes: ['woman-swimming', 'man-swimming'],
    gear: 'ph:waves-bold',
    landscape: true,
  },
  boxing: { grounds: ['night', 'red'], athletes: ['boxing-glove'], gear: 'ph:boxing-glove-fill' },
  dance: {
    grounds: ['pink', 'violet'],
    athletes: ['woman-dancing', 'man-dancing'],
    gear: 'ph:music-notes-fill',
  },
  hiit: {
    grounds: ['sunset', 'red'],
    athletes: ['woman-cartwheeling', 'man-cartwheeling'],
    gear: 'ph:lightning-fill',
  },
  ball: {
    grounds: ['green', 'sunset'],
    athletes: ['man-bouncing-ball', 'woman-playing-handball'],
    gear: 'ph:basketball-fill',
  },
}

/** 16:9, without words: the page writes the course's name. */
export function course(seed: string): Recipe {
  const { grounds, athletes, gear, landscape } = sports[named(seed, Object.keys(sports))]!
  const athlete = `emoji:${pick(`athlete of ${seed}`, athletes)}`
  const side = pick(`side of ${seed}`, [-1, 1])
  // Near enough to the middle to stay whole where a list cuts the cover to a square.
  const [x, far] = [480 + side * 60, 480 - side * 260]
  return picture(
    960,
    540,
    box(0, 0, 960, 540, { fill: pick(`ground of ${seed}`, grounds) }),
    ...pick(`pattern of ${seed}`, patterns)(x),
    symbol(gear, { x: far, y: 300, size: 330, opacity: 0.13, turn: -14 * side }),
    ...(landscape
      ? [inside(x - 170, 100, 340, 340, 60, symbol(athlete, { x, y: 270, size: 366 }))]
      : [flat(x, 478, 170, 14, '#1A0A10', 0.14), symbol(athlete, { x, y: 274, size: 400 })]),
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

const banners: Record<string, { ground: Ground; symbol: string; headline: string; line: string }> =
  {
    coach: {
      ground: 'red',
      symbol: 'emoji:man-lifting-weights',
      headline: '教练到家\n在家也能练',
      line: '首次体验 49 元起',
    },
    welcome: {
      ground: 'sunset',
      symbol: 'emoji:wrapped-gift',
      headline: '新人专享大礼包',
      line: '注册就领 5 张优惠券',
    },
    run: {
      ground: 'blue',
      symbol: 'emoji:woman-running-facing-right',
      headline: '21 天晨跑打卡',
      line: '坚持到底，能量翻倍',
    },
    yoga: {
      ground: 'violet',
      symbol: 'emoji:woman-in-lotus-position',
      headline: '下班后的\n一小时瑜伽',
      line: '放松肩颈，睡个好觉',
    },
    invite: {
      ground: 'pink',
      symbol: 'emoji:party-popper',
      headline: '邀好友\n一起练',
      line: '每邀 1 人，得 3 天约教练特权',
    },
    live: {
      ground: 'night',
      symbol: 'emoji:clapper-board',
      headline: '名师直播课',
      line: '每晚 8 点，跟着练不走样',
    },
    food: {
      ground: 'green',
      symbol: 'emoji:green-salad',
      headline: '吃对了\n练才有用',
      line: '三餐记录，热量一目了然',
    },
    energy: {
      ground: 'teal',
      symbol: 'emoji:high-voltage',
      headline: '能量商城上新',
      line: '运动攒能量，好物免费换',
    },
  }

/** `launch` is the tall advert of the start-up; all others are wide. */
export function banner(seed: string): Recipe {
  if (seed === 'launch') return launch
  return scene({ width: 1050, height: 420, ...banners[named(seed, Object.keys(banners))]! })
}

/**
 * The same as the top of a page: below the status bar and the top bar, and above the card that
 * overlaps its end.
 */
export function hero(seed: string): Recipe {
  const content = banners[named(seed, Object.keys(banners))]!
  return picture(
    1500,
    896,
    ...backdrop({ width: 1500, height: 896, ground: content.ground }),
    group({ y: 290 }, ...subject({ width: 1500, height: 520, ...content })),
  )
}

const launch = picture(
  750,
  1624,
  ...sceneParts({ width: 750, height: 1624, ground: 'red' }),
  text('春日焕新季', 375, 330, { size: 104, align: 'middle' }),
  text('私教课 首节 49 元', 375, 420, { size: 46, align: 'middle', bold: false }),
  circle(375, 880, 330, { fill: white, opacity: 0.1 }),
  circle(375, 880, 240, { fill: white, opacity: 0.1 }),
  symbol('emoji:woman-lifting-weights', { x: 375, y: 860, size: 540, lifted: true }),
  symbol('emoji:cherry-blossom', { x: 110, y: 600, size: 96, turn: -16 }),
  symbol('emoji:cherry-blossom', { x: 655, y: 1130, size: 70, turn: 20 }),
  symbol('emoji:sparkles', { x: 640, y: 560, size: 80 }),
  group(
    { y: 1450 },
    appIcon(270, 0, 76, { ground: 'paper', color: red }),
    text('Sorvek', 328, 19, { size: 54 }),
  ),
)
