import { circle, box, svg, symbol, text, textWidth, type Part } from './parts'
import { illustration } from './poses'
import { gold, red, white, type Ground } from './palette'
import { render } from './render'

/** How a file is drawn; `ending` is that of its path, such as "png". */
export type Recipe = (ending: string) => Promise<Uint8Array>

/** A free composition. The other kinds are shorter ways to write one. */
export const picture =
  (width: number, height: number, ...parts: Part[]): Recipe =>
  // Small pictures get two pixels a unit: they stay sharp on a phone with a 3x screen.
  (ending) =>
    render(svg(width, height, parts), ending, Math.max(width, height) <= 300 ? 2 : 1)

interface IconStyle {
  size: number
  color?: string
  /** The part of the square that the icon fills. */
  fill?: number
}

/** An icon alone on a clear ground. */
export const icon = (name: string, { size, color, fill = 1 }: IconStyle): Recipe =>
  picture(size, size, symbol(name, { x: size / 2, y: size / 2, size: size * fill, color }))

interface BadgeStyle {
  size: number
  /** Of the icon; the tile takes a light tint of it. */
  color: string
  /** A tile in a colour of its own. */
  ground?: Ground | (string & {})
  round?: boolean
}

/** An icon on a rounded, tinted tile, as the services of the mine tab have it. */
export const badge = (name: string, { size, color, ground, round }: BadgeStyle): Recipe =>
  picture(
    size,
    size,
    box(0, 0, size, size, {
      fill: ground ?? color,
      opacity: ground ? 1 : 0.1,
      radius: round ? size / 2 : size * 0.3,
    }),
    symbol(name, { x: size / 2, y: size / 2, size: size * 0.52, color }),
  )

/** An illustration on a soft disc, for empty pages and popups. */
export const spot = (name: string, { size, ground = 'rose' }: { size: number; ground?: Ground }) =>
  picture(
    size,
    size,
    circle(size / 2, size / 2, size * 0.46, { fill: ground }),
    symbol('ph:sparkle-fill', { x: size * 0.84, y: size * 0.17, size: size * 0.1, color: gold }),
    symbol('ph:sparkle-fill', { x: size * 0.1, y: size * 0.7, size: size * 0.07, color: gold }),
    illustration(name, { x: size / 2, y: size / 2, size: size * 0.54, lifted: true }, red),
  )

interface SceneStyle {
  width: number
  height: number
  ground: Ground
  /** The illustration, such as `emoji:trophy`. */
  symbol?: string
  /** On the left, as large as fits; "\n" breaks it. */
  headline?: string
  line?: string
  /** Of the texts: white by default. */
  color?: string
}

/** A gradient with soft circles, an illustration and, if given, a headline on the left. */
export const scene = (style: SceneStyle): Recipe => {
  const { width, height } = style
  return picture(width, height, ...sceneParts(style))
}

/** The ground with its soft circles, and what stands on it. */
export const sceneParts = (style: SceneStyle): Part[] => [...backdrop(style), ...subject(style)]

export function backdrop({ width, height, ground }: SceneStyle): Part[] {
  const short = Math.min(width, height)
  return [
    box(0, 0, width, height, { fill: ground }),
    circle(width * 0.86, height * 0.2, short * 0.62, { fill: white, opacity: 0.1 }),
    circle(width * 0.08, height * 0.98, short * 0.42, { fill: white, opacity: 0.09 }),
  ]
}

export function subject(style: SceneStyle): Part[] {
  const { width, height, headline, line, color = white } = style
  const short = Math.min(width, height)
  const parts: Part[] = []
  if (style.symbol) {
    const x = headline ? width - short * 0.52 : width / 2
    const size = short * (headline ? 0.7 : 0.62)
    parts.push(illustration(style.symbol, { x, y: height * 0.52, size, lifted: true }))
  }
  if (headline) {
    const lines = headline.split('\n')
    const room = width * 0.94 - (style.symbol ? short * 0.95 : 0)
    const widest = Math.max(...lines.map((words) => textWidth(words, 1)))
    const size = Math.min(height * 0.19, room / widest)
    const tall = size * 1.3 * lines.length + (line ? size * 0.75 : 0)
    let y = (height - tall) / 2 - size * 0.25
    for (const words of lines) {
      parts.push(text(words, width * 0.06, (y += size * 1.3), { size, color }))
    }
    if (line) {
      const style = { size: size * 0.48, color, bold: false, opacity: 0.85 }
      parts.push(text(line, width * 0.06, y + size * 0.9, style))
    }
  }
  return parts
}
