/** Medals of metal and enamel. A series keeps its shape and motif; each tier is more precious. */
import { picture, type Recipe } from '../kinds'
import { white } from '../palette'
import { circle, group, shape, symbol, text, type Part } from '../parts'

/** Corners around the middle, the first at the top; every second one at `dent` of the radius. */
const corners = (count: number, radius: number, dent = 1) =>
  `M${Array.from({ length: count }, (_, index) => {
    const [angle, reach] = [(index / count) * 2 * Math.PI, radius * (index % 2 ? dent : 1)]
    return `${(Math.sin(angle) * reach).toFixed(1)} ${(-Math.cos(angle) * reach).toFixed(1)}`
  }).join('L')}Z`

const outlines = {
  hexagon: corners(6, 96),
  shield: 'M0 -94Q40 -72 80 -72V8Q80 68 0 98Q-80 68 -80 8V-72Q-40 -72 0 -94Z',
  rosette: corners(24, 93, 0.9),
  octagon: corners(8, 93),
}

type Motif = [emblem: string, outline: keyof typeof outlines, light: string, deep: string]

const motifs: Record<string, Motif> = {
  run: ['ph:sneaker-move-fill', 'hexagon', '#FF8A6B', '#D30F35'],
  hike: ['emoji:snow-capped-mountain', 'hexagon', '#6FE0B0', '#0B7A5A'],
  ride: ['emoji:person-biking', 'hexagon', '#7CD0FF', '#1F58D8'],
  steps: ['ph:footprints-fill', 'hexagon', '#FFC24D', '#E8600F'],
  lesson: ['emoji:flexed-biceps', 'shield', '#FF7A8A', '#A50B34'],
  course: ['emoji:person-in-lotus-position', 'shield', '#C3A6FF', '#5530CF'],
  streak: ['emoji:fire', 'rosette', '#7A5CC8', '#241A5E'],
  signIn: ['emoji:sun', 'rosette', '#86DCFF', '#2478E0'],
  diet: ['emoji:green-salad', 'rosette', '#FFDF8E', '#EE7A2B'],
  post: ['emoji:camera-with-flash', 'octagon', '#86F0E4', '#0E8CA6'],
  like: ['emoji:sparkling-heart', 'octagon', '#FFE3EE', '#FF7FAE'],
}

type Metal = [shine: string, body: string, shade: string, engraving: string]

/** Bronze, silver, gold, amethyst, and gold with a crown. */
const metals: Metal[] = [
  ['#FFE2C6', '#E3A06C', '#A8602F', '#6B3410'],
  ['#FFFFFF', '#C5D3E8', '#7F93B5', '#3A4C70'],
  ['#FFF7C8', '#FFCB45', '#D98A0B', '#80470A'],
  ['#F7EBFF', '#C9A2FF', '#8250E0', '#431C8F'],
  ['#FFFBE0', '#FFD15C', '#E2720E', '#9C0620'],
]

const paints =
  ([shine, body, shade]: Metal, [, , light, deep]: Motif): Part =>
  () =>
    `<linearGradient id="metal" x2="0.7" y2="1"><stop stop-color="${shine}"/>
      <stop offset="0.45" stop-color="${body}"/><stop offset="0.6" stop-color="${shine}"/>
      <stop offset="1" stop-color="${shade}"/></linearGradient>
    <linearGradient id="leaf" x2="0" y2="1"><stop stop-color="${shine}"/>
      <stop offset="1" stop-color="${body}"/></linearGradient>
    <radialGradient id="enamel" cy="0.35" r="0.7"><stop stop-color="${light}"/>
      <stop offset="1" stop-color="${deep}"/></radialGradient>`

/** An outline that is filled and edged, which rounds its corners. */
const plate =
  (path: string, fill: string, edge = fill, width = 12): Part =>
  () =>
    `<path d="${path}" fill="${fill}" stroke="${edge}" stroke-width="${width}" stroke-linejoin="round"/>`

const onBothSides =
  (...parts: Part[]): Part =>
  () => {
    const side = group({}, ...parts)()
    return `${side}<g transform="scale(-1 1)">${side}</g>`
  }

const laurel = (shade: string) =>
  onBothSides(
    ...[128, 112, 96, 80, 64, 48].map((turn) =>
      group(
        { turn },
        group(
          { y: -92, turn: -38 },
          plate('M0 0Q-15 -20 0 -40Q15 -20 0 0Z', 'url(#leaf)', shade, 1.5),
        ),
      ),
    ),
  )

const wings = (shade: string) =>
  onBothSides(
    ...[3, 2, 1, 0].map((feather) =>
      group(
        { x: 62, y: feather * 17 - 4, turn: feather * 13, scale: 1 - feather * 0.11 },
        plate('M0 -20Q44 -34 70 -72Q84 -14 0 18Z', 'url(#leaf)', shade, 1.5),
      ),
    ),
  )

const crown = (shade: string) => [
  plate('M-28 -88L-38 -122L-17 -108L0 -132L17 -108L38 -122L28 -88Z', 'url(#leaf)', shade, 2),
  circle(0, -104, 6, { fill: '#EA1435' }),
]

function face([emblem, outline]: Motif, [shine, , shade]: Metal): Part[] {
  const path = outlines[outline]
  const beams = Array.from({ length: 12 }, (_, index) =>
    group({ turn: index * 30 }, shape('M0 0L-14 -110H14Z', white, 0.12)),
  )
  const gloss = shape('M-110 -110H110V-62Q-10 -46 -110 24Z', white, 0.16)
  const enamelled: Part = () =>
    `<clipPath id="face"><path d="${path}"/></clipPath>
    <g clip-path="url(#face)">${group({}, ...beams, gloss)()}</g>`
  return [
    group({ y: 4 }, plate(path, shade)),
    plate(path, 'url(#metal)'),
    group({ scale: 0.87 }, plate(path, shade, shine, 3)),
    group({ scale: 0.82 }, plate(path, 'url(#enamel)', shade, 3), enamelled),
    symbol(emblem, { x: 0, y: -8, size: 92, lifted: true }),
  ]
}

const ribbon = (goal: string, [, , , deep]: Motif, [, , shade, engraving]: Metal) => [
  onBothSides(plate('M40 68H90L78 85L90 102H40Z', deep, deep, 3)),
  plate('M-58 56Q0 64 58 56V94Q0 102 -58 94Z', 'url(#leaf)', shade, 2.5),
  text(goal, 0, 91, { size: 32, color: engraving, align: 'middle' }),
]

const sparkles = [
  [-72, -74, 30],
  [84, 34, 22],
  [70, -92, 18],
].map(([x, y, size]) => symbol('ph:star-four-fill', { x, y, size, color: '#FFF6CF' }))

/** Pale and without colour, but still showing what there is to win. */
const unlit =
  (part: Part): Part =>
  () =>
    `<filter id="unlit" color-interpolation-filters="sRGB"><feColorMatrix
      values=".13 .26 .05 0 .52  .13 .26 .05 0 .53  .13 .26 .05 0 .56  0 0 0 1 0"/></filter>
    <g filter="url(#unlit)">${part()}</g>`

/** Around its middle, 282 across. */
function medalOf(name: string, tier: number, goal: string): Part {
  const [motif, metal] = [motifs[name], metals[tier - 1]]
  const shade = metal[2]
  return group(
    {},
    paints(metal, motif),
    ...(tier > 3 ? [wings(shade)] : tier === 3 ? [laurel(shade)] : []),
    ...(tier === 5 ? crown(shade) : []),
    ...face(motif, metal),
    ...ribbon(goal, motif, metal),
    ...sparkles.slice(0, tier - 1),
  )
}

/** `<motif>-<tier>-<goal>` */
export function medal(seed: string, { isGrey = false } = {}): Recipe | undefined {
  const [, name = '', tier, goal] = /^(\w+)-([1-5])-(\d{1,4})$/.exec(seed) ?? []
  if (!Object.hasOwn(motifs, name)) return undefined
  const lit = group({ x: 141, y: 148 }, medalOf(name, Number(tier), goal))
  return picture(282, 282, isGrey ? unlit(lit) : lit)
}
