import { createHash } from 'node:crypto'
import { iconMarkup } from './icons'
import { grounds, white, type Ground } from './palette'

/**
 * What pictures are made of. A part is drawn only when its file is asked for.
 * Lengths are units of the page, which is 750 wide; `x` and `y` are a part's middle.
 */
export type Part = () => string

type Paint = Ground | (string & {})

export interface Place {
  x: number
  y: number
  size: number
  color?: string
  /** Degrees, clockwise. */
  turn?: number
  opacity?: number
  mirror?: boolean
  /** A soft shadow below. */
  lifted?: boolean
}

/** An icon: `ph:…` in one colour, `emoji:…` in its own colours. */
export const symbol =
  (name: string, { x, y, size, color = white, turn, opacity, mirror, lifted }: Place): Part =>
  () => {
    const place = [
      `translate(${x} ${y})`,
      turn && `rotate(${turn})`,
      mirror && 'scale(-1 1)',
      `translate(${-size / 2} ${-size / 2})`,
    ]
    const shapes = `<g transform="${place.filter(Boolean).join(' ')}">${iconMarkup(name, size)}</g>`
    const shade = lifted ? shadow(size) : { defs: '', attribute: '' }
    return `${shade.defs}<g color="${color}" opacity="${opacity ?? 1}" ${shade.attribute}>${shapes}</g>`
  }

// Plain shapes are painted see-through. An `opacity` costs the renderer a layer, which is slow
// and crashes it far outside the picture.

export interface BoxStyle {
  fill: Paint
  radius?: number
  opacity?: number
  border?: string
  borderWidth?: number
  lifted?: boolean
  turn?: number
}

/** A rectangle, from its upper left corner. */
export const box =
  (x: number, y: number, width: number, height: number, style: BoxStyle): Part =>
  () => {
    const { fill, radius = 0, opacity = 1, border, borderWidth = 2, lifted, turn = 0 } = style
    const paint = paintOf(fill)
    const shade = lifted ? shadow(Math.min(width, height)) : { defs: '', attribute: '' }
    return (
      paint.defs +
      shade.defs +
      `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${paint.fill}"
        ${border || lifted ? 'opacity' : 'fill-opacity'}="${opacity}" transform="rotate(${turn} ${x + width / 2} ${y + height / 2})"
        ${border ? `stroke="${border}" stroke-width="${borderWidth}"` : ''} ${shade.attribute}/>`
    )
  }

export const circle = (x: number, y: number, radius: number, style: BoxStyle): Part =>
  box(x - radius, y - radius, radius * 2, radius * 2, { ...style, radius })

/** Any outline, as SVG path data. */
export const shape =
  (path: string, fill: Paint, opacity = 1): Part =>
  () => {
    const paint = paintOf(fill)
    return `${paint.defs}<path d="${path}" fill="${paint.fill}" fill-opacity="${opacity}"/>`
  }

/** A lying disc, such as the shadow below somebody; `x`, `y`: its middle. */
export const flat = (
  x: number,
  y: number,
  width: number,
  height: number,
  fill: Paint,
  opacity?: number,
): Part =>
  shape(
    `M${x - width} ${y}a${width} ${height} 0 1 0 ${width * 2} 0a${width} ${height} 0 1 0 -${width * 2} 0`,
    fill,
    opacity,
  )

export const stroke =
  (path: string, color: string, width: number, opacity = 1): Part =>
  () =>
    `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round"
      stroke-linejoin="round" stroke-opacity="${opacity}"/>`

export interface TextStyle {
  size: number
  color?: string
  bold?: boolean
  align?: 'start' | 'middle' | 'end'
  opacity?: number
  spacing?: number
}

/** One line of text; `y` is its baseline. */
export const text =
  (words: string, x: number, y: number, style: TextStyle): Part =>
  () => {
    const { size, color = white, bold = true, align = 'start', opacity = 1, spacing = 0 } = style
    return `<text x="${x}" y="${y}" font-family="Noto Sans CJK SC" font-weight="${bold ? 700 : 400}"
      font-size="${size}" letter-spacing="${spacing}" text-anchor="${align}" fill="${color}"
      opacity="${opacity}">${escape(words)}</text>`
  }

/** About how wide a line of text is: Chinese characters are square, others half as wide. */
export const textWidth = (words: string, size: number) =>
  [...words].reduce((width, letter) => width + (letter > '\u2e7f' ? 1 : 0.57), 0) * size

/** Parts that show only inside a rounded rectangle. */
export const inside =
  (x: number, y: number, width: number, height: number, radius: number, ...parts: Part[]): Part =>
  () => {
    const id = `clip-${[x, y, width, height, radius].join('-')}`
    return (
      `<clipPath id="${id}"><rect x="${x}" y="${y}" width="${width}" height="${height}"
        rx="${radius}"/></clipPath><g clip-path="url(#${id})">` +
      parts.map((part) => part()).join('') +
      '</g>'
    )
  }

/** Several parts as one, moved and scaled together. */
export const group =
  (
    place: { x?: number; y?: number; scale?: number; turn?: number; opacity?: number },
    ...parts: Part[]
  ): Part =>
  () =>
    `<g transform="translate(${place.x ?? 0} ${place.y ?? 0}) rotate(${place.turn ?? 0}) scale(${place.scale ?? 1})"
      opacity="${place.opacity ?? 1}">${parts.map((part) => part()).join('')}</g>`

export function svg(width: number, height: number, parts: Part[]): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"
    width="${width}" height="${height}">${parts.map((part) => part()).join('')}</svg>`
}

function paintOf(paint: Paint) {
  if (!(paint in grounds)) return { fill: paint, defs: '' }
  const colors = grounds[paint as Ground]
  const stops = colors.map(
    (color, i) => `<stop offset="${i / (colors.length - 1)}" stop-color="${color}"/>`,
  )
  const upright = ['button', 'blush', 'dawn'].includes(paint)
  const [x2, y2] = upright ? [0, 1] : [0.6, 1]
  const id = `paint-${paint}`
  return {
    fill: `url(#${id})`,
    defs: `<linearGradient id="${id}" x1="0" y1="0" x2="${x2}" y2="${y2}">${stops.join('')}</linearGradient>`,
  }
}

function shadow(size: number) {
  const id = `shadow-${createHash('md5').update(String(size)).digest('hex').slice(0, 8)}`
  return {
    attribute: `filter="url(#${id})"`,
    defs: `<filter id="${id}" x="-30%" y="-30%" width="160%" height="170%"><feDropShadow dx="0"
      dy="${size * 0.05}" stdDeviation="${size * 0.045}" flood-color="#1A0A10" flood-opacity="0.22"/></filter>`,
  }
}

const escape = (words: string) =>
  words.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;')
