/** Sports goods in any of their colours. Each stands at x 0 on the floor y 0, some 380 high. */
import { white } from '../palette'
import { box, circle, flat, group, shape, stroke, symbol, text, type Part } from '../parts'

export const dyes = {
  red: { light: '#FF7A88', main: '#F0304D', dark: '#B8122F', wall: '#FFE3E4' },
  orange: { light: '#FFB877', main: '#FF8534', dark: '#D95B12', wall: '#FFEBD6' },
  green: { light: '#9BEBD0', main: '#3FC7A0', dark: '#1C9678', wall: '#DDF5EB' },
  blue: { light: '#9CCBFF', main: '#4C95F7', dark: '#2763CC', wall: '#DEECFF' },
  purple: { light: '#CDB8FF', main: '#9877F0', dark: '#6A48C9', wall: '#ECE4FF' },
  pink: { light: '#FFC4D6', main: '#FF84AA', dark: '#DE5082', wall: '#FFE6EE' },
  black: { light: '#737C92', main: '#3A4153', dark: '#1E222E', wall: '#E6E9F0' },
}
export type Dye = (typeof dyes)['red']

const rubber = dyes.black
const pearl: Dye = { light: white, main: '#F4F6FA', dark: '#C9D0DE', wall: white }

/** Where the light comes from, on a standing or a lying cylinder and on a ball. */
const lights = {
  standing: ['linearGradient', 'x2="1" y2="0"'],
  lying: ['linearGradient', 'x2="0" y2="1"'],
  ball: ['radialGradient', 'cx="0.34" cy="0.28" r="0.85"'],
}

/** An outline with a body's light and shade. */
const solid =
  (path: string, dye: Dye, light: keyof typeof lights = 'standing'): Part =>
  () => {
    const [tag, direction] = lights[light]
    const id = `${light}-${dye.main.slice(1)}`
    const first = light === 'ball' ? dye.light : dye.main
    const second = light === 'ball' ? dye.main : dye.light
    const stops = Object.entries({ 0: first, 0.26: second, 0.58: dye.main, 1: dye.dark })
      .sort(([a], [b]) => Number(a) - Number(b))
      .map(([offset, color]) => `<stop offset="${offset}" stop-color="${color}"/>`)
    return `<${tag} id="${id}" ${direction}>${stops.join('')}</${tag}><path d="${path}" fill="url(#${id})"/>`
  }

/** The outline of a rounded rectangle around its middle. */
function slab(x: number, y: number, width: number, height: number, radius: number) {
  const corner = (dx: number, dy: number) =>
    `a${radius} ${radius} 0 0 1 ${dx * radius} ${dy * radius}`
  const [across, down] = [width - 2 * radius, height - 2 * radius]
  return `M${x - across / 2} ${y - height / 2}h${across}${corner(1, 1)}v${down}${corner(-1, 1)}h${-across}${corner(-1, -1)}v${-down}${corner(1, -1)}z`
}

const bolt = (x: number, y: number, size: number, color = white) =>
  symbol('ph:lightning-fill', { x, y, size, color })
const brand = (x: number, y: number, size: number, color = white) =>
  text('SORVEK', x, y, { size, color, align: 'middle', spacing: size / 7 })
const steps = (count: number, part: (index: number) => Part) =>
  Array.from({ length: count }, (_, index) => part(index))

const dumbbell = (dye: Dye) => [
  solid(slab(0, 0, 190, 46, 14), dye, 'lying'),
  ...[-112, 112].flatMap((x) => [
    solid(slab(x, 0, 92, 132, 24), dye, 'lying'),
    box(x - 46, -24, 92, 48, { fill: white, opacity: 0.16 }),
    bolt(x, 0, 34),
  ]),
]

const sock = (dye: Dye) => [
  solid(
    'M-10 -330H100V-120Q112 -52 56 -34L-84 4Q-140 12 -148 -32Q-152 -66 -112 -82L-34 -118Q-10 -132 -10 -164Z',
    pearl,
  ),
  shape('M100 -124Q112 -52 56 -34L40 -30Q30 -104 100 -124Z', dye.main),
  shape('M-84 4Q-140 12 -148 -32Q-152 -66 -112 -82L-98 -88Q-62 -50 -72 1Z', dye.main),
  solid(slab(45, -322, 116, 40, 10), dye),
  box(-10, -286, 110, 12, { fill: dye.main }),
  box(-10, -264, 110, 12, { fill: dye.light }),
  bolt(45, -204, 46, dye.main),
]

const earbud = (dye: Dye) => [
  solid(slab(14, 52, 30, 118, 15), pearl),
  solid(slab(-36, 4, 44, 40, 19), dye, 'ball'),
  solid(slab(0, 0, 72, 66, 32), pearl, 'ball'),
  box(10, 30, 8, 50, { fill: dye.main, radius: 4 }),
]

const handle = (dye: Dye) => [
  solid(slab(0, -196, 26, 34, 8), pearl),
  solid(slab(0, -94, 52, 188, 24), dye),
  solid(slab(0, -76, 56, 104, 12), rubber),
  ...steps(5, (i) => stroke(`M-20 ${-108 + i * 16}H20`, white, 2, 0.22)),
]

export const wares = {
  bottle: (dye) => [
    stroke('M22 -352C70 -420 128 -372 54 -330', dye.dark, 13),
    solid(
      'M-46 -306H46Q76 -284 76 -244V-28Q76 0 48 0H-48Q-76 0 -76 -28V-244Q-76 -284 -46 -306Z',
      dye,
    ),
    solid(slab(0, -362, 58, 40, 14), rubber),
    solid(slab(0, -326, 108, 54, 14), rubber),
    solid(slab(0, -326, 28, 30, 12), dye, 'ball'),
    solid('M-76 -42H76V-28Q76 0 48 0H-48Q-76 0 -76 -28Z', rubber),
    stroke('M-52 -240V-72', white, 8, 0.4),
    bolt(4, -186, 62),
    brand(4, -124, 19),
  ],
  mat: (dye) => [
    solid('M-150 -96H150L216 -6Q220 4 206 4H-170Q-186 4 -184 -10Z', dye, 'lying'),
    stroke('M-150 -22H176', white, 3, 0.55),
    solid('M-140 -250H140a52 88 0 0 1 0 176H-140a52 88 0 0 1 0 -176Z', dye, 'lying'),
    ...[-110, 44].map((x) =>
      shape(`M${x} -252a52 90 0 0 0 0 180h24a52 90 0 0 1 0 -180Z`, rubber.main),
    ),
    stroke('M-98 -250C-80 -350 36 -350 56 -250', rubber.main, 14),
    ...steps(7, (i) => flat(140, -162, 52 - i * 7, 88 - i * 12, i % 2 ? dye.dark : dye.light)),
    bolt(-70, -162, 58),
  ],
  kettlebell: (dye) => [
    stroke('M-82 -206L-104 -296Q-110 -348 -56 -348H56Q110 -348 104 -296L82 -206', rubber.main, 42),
    stroke('M-108 -280Q-122 -356 -56 -356H40', rubber.light, 9, 0.8),
    solid('M-72 0A142 142 0 1 1 72 0Z', dye, 'ball'),
    circle(0, -118, 70, { fill: dye.dark, opacity: 0.35 }),
    bolt(0, -136, 62),
    brand(0, -80, 18),
    stroke('M-108 -160Q-96 -206 -56 -226', white, 10, 0.45),
  ],
  earphones: (dye) => [
    group({ x: -76, y: -316, turn: -14 }, ...earbud(dye)),
    group({ x: 92, y: -340, turn: 16 }, ...earbud(dye)),
    solid(slab(0, -92, 276, 184, 84), dye, 'ball'),
    stroke('M-133 -122H133', dye.dark, 4),
    box(-34, -130, 68, 16, { fill: dye.light, radius: 8 }),
    circle(0, -86, 5, { fill: white }),
    brand(0, -40, 20),
  ],
  rope: (dye) => [
    stroke(
      'M-50 -206C-30 -300 150 -420 176 -250C196 -110 -190 -110 -176 -270C-164 -410 60 -380 84 -206',
      dye.dark,
      9,
    ),
    group({ x: -84, turn: 10 }, ...handle(dye)),
    group({ x: 60, turn: 7 }, ...handle(dye)),
  ],
  shirt: (dye) => [
    solid(
      'M-52 -362L-122 -336L-196 -236L-136 -192L-106 -230L-112 -22Q0 -4 112 -22L106 -230L136 -192L196 -236L122 -336L52 -362Z',
      dye,
      'ball',
    ),
    shape('M-52 -362Q0 -346 52 -362Q44 -308 0 -308T-52 -362Z', dye.dark),
    stroke('M-52 -360Q-44 -308 0 -308T52 -360', dye.light, 8),
    stroke('M-184 -244L-132 -206M184 -244L132 -206', white, 6, 0.85),
    stroke('M-106 -230L-66 -340M106 -230L66 -340M-108 -40Q0 -22 108 -40', dye.light, 2, 0.6),
    bolt(0, -226, 70),
    brand(0, -160, 24),
  ],
  dumbbells: (dye) => [
    group({ x: 22, y: -232, turn: -24 }, ...dumbbell(dye)),
    group({ y: -66 }, ...dumbbell(dye)),
  ],
  towel: (dye) =>
    [dye, pearl, dye].flatMap((cloth, layer) => {
      const [y, width] = [-44 - layer * 86, 340 - layer * 24]
      const trim = cloth === pearl ? dye.main : white
      return [
        solid(slab(0, y, width, 88, 40), cloth, 'lying'),
        ...[56, 78].map((x) => box(x, y - 44, 11, 88, { fill: trim, opacity: 0.85 })),
        stroke(`M${-width / 2 + 4} ${y + 4}H-10`, cloth.dark, 5, 0.55),
        ...(layer === 2
          ? [symbol('ph:snowflake-bold', { x: 0, y: -326, size: 78, color: dye.main })]
          : []),
      ]
    }),
  bag: (dye) => [
    stroke('M-56 -200C-56 -330 76 -330 76 -200', rubber.dark, 15),
    solid(slab(0, -108, 396, 216, 76), dye, 'lying'),
    stroke('M-140 -210Q-176 -108 -140 -6M140 -210Q176 -108 140 -6', dye.dark, 5),
    stroke('M-120 -194H120', rubber.dark, 5),
    stroke('M-78 -10V-190C-78 -310 78 -310 78 -190V-10', rubber.main, 19),
    solid(slab(0, -280, 74, 30, 14), rubber, 'lying'),
    ...[-78, 78].map((x) => solid(slab(x, -160, 32, 22, 6), pearl)),
    bolt(0, -120, 58),
    brand(0, -60, 20),
  ],
  socks: (dye) => [
    group({ x: -44, y: -44, turn: -5 }, ...sock(dye)),
    group({ x: 70, y: -6 }, ...sock(dye)),
  ],
  cap: (dye) => [
    solid(slab(40, -288, 36, 22, 10), dye),
    solid('M-104 -104C-112 -344 196 -344 184 -84Q40 -50 -104 -104Z', dye, 'ball'),
    stroke('M40 -280Q96 -220 88 -76M40 -280Q-60 -240 -78 -110', dye.dark, 3, 0.6),
    ...steps(6, (i) =>
      circle(118 + (i % 2) * 22, -176 + Math.floor(i / 2) * 24, 4, { fill: dye.dark }),
    ),
    shape('M-104 -104Q0 -112 110 -70Q20 -40 -40 4Q-110 -44 -206 -30Q-170 -90 -104 -104Z', dye.dark),
    solid(
      'M-104 -112Q0 -122 112 -74Q20 -54 -40 -8Q-110 -56 -208 -38Q-170 -100 -104 -112Z',
      dye,
      'lying',
    ),
    bolt(6, -178, 66),
  ],
  roller: (dye) => [
    solid('M-88 -340H88V-26a88 28 0 0 1 -176 0Z', dye),
    ...steps(24, (i) => {
      const column = i % 4
      const sag = column % 3 ? 12 : 0
      const middle = [
        [-68, 28],
        [-25, 40],
        [25, 40],
        [68, 28],
      ][column]
      return solid(
        slab(middle[0], -292 + Math.floor(i / 4) * 50 + sag, middle[1], 36, 12),
        dye,
        'ball',
      )
    }),
    flat(0, -340, 88, 28, dye.light),
    flat(0, -340, 60, 18, rubber.main),
    flat(0, -337, 50, 13, rubber.dark),
  ],
  watch: (dye) => [
    solid(slab(0, -194, 124, 388, 40), dye),
    ...[-54, -30].map((y) => circle(0, y, 6, { fill: dye.dark })),
    solid(slab(116, -226, 26, 44, 8), pearl, 'lying'),
    solid(slab(0, -200, 228, 228, 114), rubber, 'ball'),
    circle(0, -200, 98, { fill: '#10131A' }),
    circle(0, -200, 82, { fill: '#10131A', border: rubber.main, borderWidth: 10 }),
    stroke('M0 -282A82 82 0 1 1 -78 -175', dyes.orange.main, 10),
    text('06:30', 0, -188, { size: 44, align: 'middle' }),
    symbol('ph:heart-fill', { x: -22, y: -160, size: 22, color: dyes.red.main }),
    text('128', -6, -152, { size: 21 }),
  ],
} satisfies Record<string, (dye: Dye) => Part[]>
