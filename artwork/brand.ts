import { white, type Ground } from './palette'
import { box, group, stroke, text, type Part } from './parts'

/** The app's mark: an S bent from a barbell. */
export const mark = (x: number, y: number, size: number, color = white): Part =>
  group(
    { x: x - size / 2, y: y - size / 2, scale: size / 320 },
    stroke('M237 56 H126 A52 52 0 0 0 126 160 H194 A52 52 0 0 1 194 264 H83', color, 48),
    box(224, -2, 40, 116, { fill: color, radius: 17 }),
    box(274, 22, 26, 68, { fill: color, radius: 12 }),
    box(56, 206, 40, 116, { fill: color, radius: 17 }),
    box(20, 230, 26, 68, { fill: color, radius: 12 }),
  )

/** The mark on its tile, as the phone's home screen shows it. */
export const appIcon = (
  x: number,
  y: number,
  size: number,
  style: { ground?: Ground; color?: string; lifted?: boolean } = {},
): Part =>
  group(
    {},
    box(x - size / 2, y - size / 2, size, size, {
      fill: style.ground ?? 'button',
      radius: size * 0.225,
      lifted: style.lifted,
    }),
    mark(x, y, size * 0.62, style.color),
  )

export const wordmark = (x: number, y: number, size: number, color = white): Part =>
  text('Sorvek', x, y, { size, color, align: 'middle', spacing: size * 0.02 })
