import { appIcon } from '../../brand'
import { rays } from '../../festive'
import { icon, picture } from '../../kinds'
import { gold, grey, ink, silver, white } from '../../palette'
import { box, flat, group, inside, shape, symbol, text, type Part } from '../../parts'

/** Warm light from above, which has faded to white at `height`. */
const glow =
  (width: number, height: number): Part =>
  () =>
    `<linearGradient id="glow" x2="0" y2="1"><stop stop-color="#FFF3E2"/>
      <stop offset="0.4" stop-color="#FFE2B0"/><stop offset="1" stop-color="${white}"/></linearGradient>
    <rect width="${width}" height="${height}" fill="url(#glow)"/>`

/** On so light a ground one layer of rays wouldn't show. */
const beams = (x: number, y: number, length: number) => Array<Part>(3).fill(rays(x, y, length))

const stars = (...places: [x: number, y: number, size: number][]) =>
  places.map(([x, y, size]) => symbol('ph:star-four-fill', { x, y, size, color: '#FFC23D' }))

/** A rule that thickens towards the text beside it. */
const rule = (path: string) => picture(40, 6, shape(path, gold))

export default {
  'sorvek/achievement/top.png': picture(
    750,
    430,
    box(0, 0, 750, 430, { fill: 'gold' }),
    inside(0, 0, 750, 430, 0, ...beams(612, 280, 800)),
    symbol('emoji:trophy', { x: 612, y: 286, size: 190, turn: 8, lifted: true }),
    ...stars([500, 210, 28], [716, 190, 22], [706, 350, 30]),
  ),
  'sorvek/achievement/light.png': picture(
    750,
    900,
    glow(750, 900),
    inside(0, 0, 750, 900, 0, ...beams(375, 440, 700)),
  ),
  'sorvek/achievement/link.png': icon('ph:caret-right-bold', { size: 24, color: silver }),

  'sorvek/3.7.14/share_bg.png': picture(
    600,
    778,
    box(0, 0, 600, 778, { fill: white }),
    glow(600, 600),
    inside(0, 0, 600, 620, 0, ...beams(300, 296, 560)),
    box(0, 620, 600, 158, { fill: 'cream' }),
    text('扫码一起动起来', 520, 752, { size: 15, color: grey, bold: false, align: 'middle' }),
  ),
  /** The podium. Its lowest part stays clear, since the poster's text reaches into it. */
  'sorvek/3.7.14/share_bg1.png': picture(
    400,
    286,
    group(
      { x: 201, y: 214 },
      flat(0, 14, 176, 26, gold, 0.14),
      flat(0, 12, 132, 21, '#F0B04A'),
      box(-132, 0, 264, 12, { fill: '#F0B04A' }),
      flat(0, 0, 132, 21, 'cream'),
      flat(0, 0, 78, 10, gold, 0.25),
    ),
    ...stars([24, 110, 26], [376, 60, 22], [364, 166, 16], [48, 20, 14]),
  ),
  'sorvek/3.7.14/share_line.png': rule('M0 3L37 0a3 3 0 0 1 0 6Z'),
  'sorvek/3.7.14/share_line1.png': rule('M40 3L3 0a3 3 0 0 0 0 6Z'),
  'sorvek/3.7.14/share_logo.png': picture(
    282,
    44,
    appIcon(22, 22, 44),
    text('Sorvek', 56, 32, { size: 27, color: ink }),
    text('每一步都算数', 160, 30, { size: 20, color: grey, bold: false }),
  ),
}
