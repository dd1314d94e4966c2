import { blue, orange, pink, purple, red, teal, white } from '../palette'
import { box, circle, flat, group, shape, stroke, symbol, type Part } from '../parts'
import { pick } from '../seed'

/** As tall as a phone's screen. Lengths count from `headroom` below its top. */
export const frame = { width: 540, height: 1170 }
export const headroom = 120
const { width, height } = frame

/** Where the feet are: high enough to stay clear of a player's captions. */
export const floor = 700

export interface Stage {
  /** `time` runs from 0 to 1, and the end meets the start. */
  scenery: (time: number) => Part[]
  /** Colours that stand out against it. */
  tops: string[]
}

const yellow = '#FFC53D'

/** Something that repeats every `span`, and passes so many times in a clip. */
const passing = (time: number, span: number, times: number, ...parts: Part[]) =>
  Array.from({ length: Math.ceil(width / span) + 2 }, (_, i) =>
    group({ x: (i - 1 - ((time * times) % 1)) * span }, ...parts),
  )

const cloud = (x: number, y: number, scale: number) =>
  group(
    { x, y, scale, opacity: 0.55 },
    stroke('M-50 0H50', white, 30),
    stroke('M-16-18H14', white, 38),
  )

const tree = (x: number, scale: number, leaves: string) =>
  group(
    { x, y: 640, scale },
    stroke('M0 0V-110', '#6B4A3A', 12),
    circle(0, -150, 58, { fill: leaves }),
    circle(-40, -108, 38, { fill: leaves }),
    circle(40, -112, 42, { fill: leaves }),
    circle(-16, -168, 24, { fill: white, opacity: 0.14 }),
  )

const skyline = (color: string): Part[] =>
  [150, 250, 190, 320, 130, 230, 170, 280, 200].flatMap((tall, i) => [
    box(i * 60, 620 - tall, 52, tall, { fill: color, radius: 4 }),
    ...[24, 54, 84].map((y) => stroke(`M${i * 60 + 13} ${620 - tall + y}h26`, white, 5, 0.2)),
  ])

const hills = (color: string): Part[] => [
  shape('M0 520L110 390L210 490L350 330L540 520V640H0Z', color),
  shape('M350 330L398 378L362 370L340 392L314 371Z', white, 0.5),
]

function outdoors(seed: string, moves: boolean): Stage {
  const [sky, far, leaves, grass, road, tops] = pick(`light of ${seed}`, [
    ['sky', '#B4CBEA', '#4FB07A', '#86CF9B', '#D9705F', [red, orange, blue]],
    ['sunset', '#D9586A', '#8C3A5E', '#A8466A', '#E8907C', [white, yellow]],
    ['gold', '#F2B279', '#E07B3C', '#CDB873', '#A9A3AE', [teal, red, blue]],
    ['blue', '#8DBDF5', '#2F9A74', '#5FC28E', '#98A4BC', [white, yellow, red]],
    ['violet', '#6A55C8', '#45379A', '#5546B0', '#9184DB', [yellow, white, pink]],
  ] as const)
  const horizon = pick(`horizon of ${seed}`, [skyline, hills])(far)
  const sun = pick(`sun of ${seed}`, [120, 420])
  const trees = [tree(60, 1.15, leaves), tree(470, 0.85, leaves), tree(700, 1, leaves)]
  return {
    tops: [...tops],
    scenery(time) {
      const way = moves ? time : 0
      return [
        box(0, -headroom, width, 640 + headroom, { fill: sky }),
        circle(sun, 200, 84 + 5 * Math.sin(time * Math.PI * 2), { fill: white, opacity: 0.25 }),
        circle(sun, 200, 54, { fill: '#FFF4D6' }),
        cloud(width - sun + 12 * Math.sin(time * Math.PI * 2), 150, 1),
        cloud(sun + 50, 262, 0.7),
        ...horizon,
        box(0, 610, width, height, { fill: grass }),
        ...passing(way, 900, 1, ...trees),
        box(0, 656, width, 130, { fill: road }),
        stroke(`M0 660H${width}M0 782H${width}`, white, 4, 0.6),
        ...(moves ? passing(way, 180, 14, stroke('M0 742h80', white, 6, 0.6)) : []),
        ...passing(
          way,
          640,
          5,
          ...[40, 400].map((x) => flat(x, 860 + x / 9, 90, 20, leaves, 0.45)),
        ),
      ]
    },
  }
}

const room = (wall: string, ground: string): Part[] => [
  box(0, -headroom, width, 620 + headroom, { fill: wall }),
  box(0, 620, width, height, { fill: ground }),
  box(0, 612, width, 10, { fill: white, opacity: 0.45 }),
  ...[-2, -1, 0, 1, 2].map((i) =>
    stroke(`M${270 + i * 120} 624L${270 + i * 260} ${height}`, '#000000', 2, 0.06),
  ),
]

function home(seed: string): Stage {
  const [wall, ground, sky] = pick(`colours of ${seed}`, [
    ['#F6EBE1', '#D8B08C', 'blue'],
    ['#E4F0E8', '#CDB999', 'sunset'],
    ['#EFE6F6', '#C3AFD4', 'pink'],
    ['#E3EAF3', '#C9A98A', 'teal'],
  ] as const)
  return {
    tops: [red, teal, purple, orange, blue],
    scenery: (time) => [
      ...room(wall, ground),
      box(50, 130, 250, 340, { fill: white, radius: 18 }),
      box(62, 142, 226, 316, { fill: sky, radius: 10, opacity: 0.6 }),
      cloud(170 + 30 * Math.sin(time * Math.PI * 2), 220, 0.8),
      ...[90, 150, 110, 180].map((tall, i) =>
        box(72 + i * 54, 458 - tall, 44, tall, { fill: white, opacity: 0.45, radius: 3 }),
      ),
      stroke('M175 142V458', white, 8),
      shape('M90 640H310L420 800H130Z', white, 0.16),
      stroke('M390 150H510', '#C08A5A', 9),
      symbol('emoji:books', { x: 422, y: 120, size: 56 }),
      symbol('emoji:alarm-clock', { x: 484, y: 124, size: 44 }),
      symbol('emoji:potted-plant', { x: 478, y: 566, size: 150 }),
    ],
  }
}

function gym(seed: string): Stage {
  const [wall, ground, accent] = pick(`colours of ${seed}`, [
    ['#59627A', '#8B93A7', orange],
    ['#DCE4F0', '#9AA7BC', blue],
    ['#EBDDD3', '#C99F7C', red],
  ] as const)
  const weights = [0, 1, 2].flatMap((i) =>
    [470, 550].map((y) =>
      group(
        { x: 22 + i * 52, y },
        stroke('M0 0H26', '#B9BEC8', 6),
        ...[-6, 20].map((x) => box(x, -14, 12, 28, { fill: '#3A4052', radius: 4 })),
      ),
    ),
  )
  return {
    tops: [red, yellow, teal].filter((top) => top !== accent),
    scenery: (time) => [
      ...room(wall, ground),
      shape('M250 612L513 -120H540V40L335 612Z', accent, 0.22),
      ...[130, 410].flatMap((x) => [
        shape(`M${x - 30} 110h60L${x + 130} 612H${x - 130}Z`, white, 0.1),
        stroke(`M${x} ${-headroom}V80`, '#3A4052', 4),
        shape(`M${x - 36} 112a36 36 0 0 1 72 0Z`, '#3A4052'),
      ]),
      stroke('M6 630V488H170V630M6 568H170', '#737C92', 8),
      ...weights,
      circle(490, 590, 54, { fill: accent }),
      circle(472, 570, 16, { fill: white, opacity: 0.3 }),
      circle(80, 250, 36, { fill: white }),
      group({ x: 80, y: 250, turn: time * 360 }, stroke('M0 4V-26', red, 3)),
      stroke('M80 250l14 10', '#3A4052', 4),
    ],
  }
}

function lights(seed: string): Stage {
  const [wall, ground] = pick(`colours of ${seed}`, [
    ['violet', '#A08CF0'],
    ['pink', '#F7A8BE'],
    ['teal', '#7FD6D4'],
    ['sunset', '#F59A7E'],
  ] as const)
  return {
    tops: [white, yellow],
    scenery: (time) => [
      ...room(wall, ground),
      ...[0, 1, 2].map((i) =>
        group(
          {
            x: 70 + i * 200,
            y: -20 - headroom,
            turn: 16 * Math.sin((time * 2 + i / 3) * Math.PI * 2),
          },
          shape('M-14 0H14L120 840H-120Z', white, 0.12),
        ),
      ),
      circle(270, 420, 200 + 6 * Math.sin(time * Math.PI * 24), { fill: white, opacity: 0.12 }),
      flat(270, floor, 220, 40, white, 0.22),
      ...[10, 450].flatMap((x) => [
        box(x, 500, 80, 140, { fill: '#3A4052', radius: 10 }),
        circle(x + 40, 536, 14, { fill: white, opacity: 0.3 }),
        circle(x + 40, 594, 26 + 2 * Math.sin(time * Math.PI * 24), { fill: white, opacity: 0.3 }),
      ]),
    ],
  }
}

export const stages = {
  road: (seed: string) => outdoors(seed, true),
  park: (seed: string) => outdoors(seed, false),
  home,
  gym,
  lights,
}

export type StageName = keyof typeof stages

export const mat = (seed: string): Part =>
  shape(
    `M44 ${floor - 26}H496L528 ${floor + 30}H12Z`,
    pick(`mat of ${seed}`, ['#7C6BE8', '#2FB5A8', '#F2788F']),
  )
