import { white } from '../palette'
import { box, circle, flat, group, shape, stroke, type Part } from '../parts'

/** The everyday dishes that no emoji shows. Each fits a square of 240 around its middle, 0 0. */

/** A piece of food: its colour, width and height. */
type Bit = [color: string, width: number, height: number]

/** Pieces in turn, spread evenly over an oval as the seeds of a sunflower are. */
const scattered = (bits: Bit[], count: number, across: number, down = across, y = 0) =>
  Array.from({ length: count }, (_, place) => {
    const [fill, width, height] = bits[place % bits.length]
    const [far, angle] = [Math.sqrt((count - place - 0.5) / count), place * 2.4]
    const [left, top] = [Math.cos(angle) * far * across, y + Math.sin(angle) * far * down]
    const radius = Math.min(width, height) * 0.36
    return box(left - width / 2, top - height / 2, width, height, {
      fill,
      radius,
      turn: place * 67,
    })
  })

const springOnion: Bit = ['#4FAE4A', 13, 7]

/** From above, in its sauce. */
const fried = (sauce: string, count: number, ...bits: Bit[]) => [
  circle(0, 0, 122, { fill: sauce }),
  ...scattered(bits, count, 94),
  ...scattered([springOnion], 7, 70),
]

const bowl = (glaze: string, soup: string, count = 0, ...bits: Bit[]) => [
  box(-46, 78, 92, 22, { fill: glaze, radius: 9 }),
  shape('M-122-30a122 118 0 0 0 244 0z', glaze),
  stroke('M-92 38q92 46 184 0', white, 6, 0.55),
  flat(0, -30, 122, 54, '#FBF7F0'),
  flat(0, -28, 109, 44, soup),
  ...scattered(bits, count, 90, 31, -28),
]

const cup = (paper: string, drink: string, ...more: Part[]) => [
  shape('M-78-66l18 160q60 26 120 0l18-160z', paper),
  shape('M-71-4q71 28 142 0l-6 52q-65 26-130 0z', white, 0.75),
  flat(0, -66, 82, 30, '#FBF7F0'),
  flat(0, -65, 70, 22, drink),
  ...more,
]

const bun = (x: number, y: number, scale: number, pleated = true) =>
  group(
    { x, y, scale },
    flat(0, 62, 104, 20, '#DCC9A8'),
    shape('M-108 34c0-72 52-110 108-110s108 38 108 110c0 44-216 44-216 0z', '#F6E6C8'),
    shape('M-96 18c4-58 48-88 96-88s92 30 96 88c-30 30-162 30-192 0z', '#FFF6E4'),
    ...(pleated ? [-70, -28, 28, 70] : []).map((to) =>
      stroke(`M${to / 8} -62Q${to * 0.8} -48 ${to} ${-Math.abs(to) / 4 + 4}`, '#E2C99B', 7),
    ),
  )

const cube = (x: number, y: number, scale: number, [top, left, right]: string[]) =>
  group(
    { x, y, scale },
    shape('M0-56l62 28-62 30-62-30z', top),
    shape('M-62-28l62 30v58l-62-30z', left),
    shape('M62-28l-62 30v58l62-30z', right),
  )

const cubes = (...faces: string[]) => [
  cube(0, -48, 0.95, faces),
  cube(-62, 44, 0.95, faces),
  cube(62, 44, 0.95, faces),
]

/** Three of a thing, fanned out side by side. */
const three = (gap: number, turn: number, ...parts: Part[]) =>
  [-1, 0, 1].map((place) => group({ turn }, group({ x: place * gap }, ...parts)))

const slices = (edge: string, flesh: string, grain: string) =>
  three(
    66,
    18,
    box(-42, -84, 84, 168, { fill: edge, radius: 34 }),
    box(-35, -77, 70, 154, { fill: flesh, radius: 28 }),
    ...[-48, -16, 16, 48].map((y) => stroke(`M-26 ${y + 8}q26-22 52 0`, grain, 5)),
  )

const [blue, celadon, clay, rose] = ['#6FA3E0', '#79C2AE', '#D98A5B', '#F08C8C']

export const cooked: Record<string, Part[]> = {
  'brown-rice': bowl(celadon, '#DDBE8E', 70, ['#B98B55', 15, 7], ['#F1DDB6', 15, 7]),
  congee: bowl(blue, '#F1EADA', 36, [white, 14, 7]),
  'millet-congee': bowl(clay, '#F9D662', 50, ['#E9B52E', 6, 6], ['#FFEDA8', 6, 6]),
  'eight-treasures': bowl(
    celadon,
    '#9C5A48',
    26,
    ['#6E2B2B', 17, 11],
    ['#F2D9AE', 15, 12],
    ['#D8433B', 18, 13],
  ),
  oats: bowl(rose, '#EBD5AC', 44, ['#CDA76B', 18, 11], ['#FAEDD0', 18, 11]),
  'egg-custard': bowl(blue, '#FFDD6E', 7, springOnion),
  'egg-soup': bowl(clay, '#F3E3B4', 20, ['#FFCF3F', 28, 10], ['#4B4058', 22, 13], springOnion),
  'tofu-pudding': bowl(
    celadon,
    '#B9773F',
    11,
    ['#FFFBEF', 40, 24],
    ['#FFF4DA', 34, 22],
    springOnion,
  ),
  yoghurt: cup(blue, white, stroke('M14-68l46-52', '#C9CED8', 13)),
  'soy-milk': cup(clay, '#F7E9C3', stroke('M12-66l14-52h30', '#4FAE4A', 11)),
  latte: cup(celadon, '#C98F55', flat(0, -65, 30, 11, '#FFF6E4')),
  'leaf-parcel': [
    shape('M-14-104q14-16 28 0l98 168q10 26-20 28h-184q-30-2-20-28z', '#4C9A4F'),
    shape('M14-104l98 168q10 26-20 28h-96q40-90 18-196z', '#357F43'),
    stroke('M-70-4q70 34 142 0M-84 22q84 34 170 0', '#F3E1B0', 6),
  ],
  meatballs: [
    [0, -50],
    [-56, 42],
    [56, 42],
  ].flatMap(([x, y]) => [
    circle(x, y, 54, { fill: '#96603F' }),
    flat(x - 14, y - 20, 22, 14, '#B9835A'),
  ]),
  'steamed-bun': [bun(0, 0, 1.1, false)],
  'filled-bun': [bun(0, 0, 1.1)],
  'soup-buns': [
    circle(0, 0, 128, { fill: '#C9954F' }),
    circle(0, 0, 114, { fill: '#E6BC7A' }),
    bun(0, -48, 0.5),
    bun(-52, 36, 0.5),
    bun(52, 36, 0.5),
  ],
  'dough-sticks': three(
    62,
    32,
    box(-27, -108, 54, 216, { fill: '#DE9431', radius: 24 }),
    ...[-13, 13].map((x) => stroke(`M${x}-88v176`, '#F5BE5E', 15)),
  ),
  skewers: three(
    62,
    32,
    stroke('M0-112v232', '#D9B67C', 7),
    ...['#9B4A26', '#E2A864', '#B35B2C', '#9B4A26'].map((fill, place) =>
      box(-22, place * 40 - 94, 44, 37, { fill, radius: 12, turn: place * 9 - 12 }),
    ),
  ),
  'chicken-breast': slices('#DFA560', '#FBE6C6', '#EBC996'),
  'braised-beef': slices('#5E2F1E', '#96533A', '#C99368'),
  salmon: slices('#F0703F', '#FF8C5A', '#FFDCC8'),
  tofu: cubes('#FFF8E3', '#F3E4BC', '#E6D2A0'),
  'braised-pork': [
    circle(0, 4, 124, { fill: '#E2A468' }),
    ...cubes('#9E3419', '#C9713A', '#7E3A1C'),
  ],
  almonds: scattered(
    [
      ['#B8733A', 52, 30],
      ['#CE8D50', 52, 30],
      ['#A3602C', 50, 28],
    ],
    17,
    90,
  ),
  'fried-rice': fried(
    '#F6DD9A',
    120,
    ['#FFF4D2', 20, 9],
    ['#FFC933', 20, 16],
    ['#FFF4D2', 20, 9],
    ['#F58A3C', 11, 11],
    ['#EBC46C', 20, 9],
  ),
  'tomato-eggs': fried(
    '#F79B5E',
    22,
    ['#FFD63F', 52, 40],
    ['#EA4330', 48, 32],
    ['#FFE57E', 44, 36],
  ),
  'kung-pao': fried(
    '#A9501F',
    44,
    ['#DE9448', 34, 30],
    ['#C9251C', 34, 12],
    ['#F3D095', 20, 14],
    ['#8CC152', 22, 20],
  ),
  'mapo-tofu': fried('#D23F1E', 36, ['#FFF0CF', 36, 36], ['#FBD9A4', 34, 34], ['#7E3A1C', 14, 12]),
  'pepper-pork': fried(
    '#C58A4E',
    52,
    ['#4FAE4A', 62, 13],
    ['#E5B98A', 58, 14],
    ['#9A6238', 54, 13],
  ),
  'sichuan-pork': fried(
    '#B8481F',
    56,
    ['#E29A5B', 58, 13],
    ['#F57C2B', 56, 10],
    ['#43302C', 44, 12],
    ['#E9C27A', 54, 11],
  ),
  'potato-shreds': fried(
    '#E6B94F',
    84,
    ['#FFE897', 70, 9],
    ['#F8D66E', 70, 9],
    ['#FFF1B8', 66, 9],
    ['#D9382B', 22, 7],
  ),
  greens: fried('#CFE3A0', 30, ['#3C9A45', 58, 32], ['#6CBF56', 54, 28], ['#E4F2C2', 50, 14]),
  'three-vegetables': fried(
    '#A96A35',
    27,
    ['#6B3F7E', 46, 32],
    ['#F2C45C', 44, 36],
    ['#4FAE4A', 42, 26],
  ),
  'sweet-sour': fried('#C8381A', 22, ['#F07F2E', 66, 28], ['#E4601F', 62, 28], ['#F79A45', 60, 26]),
}
