import { grey, ink, white } from './palette'
import { box, group, symbol, text, textWidth, type Part } from './parts'

interface CardStyle {
  icon: string
  color: string
  title: string
  line: string
}

/** A small floating card, such as illustrations show around their subject; `x`, `y`: its middle. */
export function card(x: number, y: number, { icon, color, title, line }: CardStyle): Part {
  const width = 124 + Math.max(textWidth(title, 28), textWidth(line, 22))
  return group(
    { x: x - width / 2, y: y - 52 },
    box(0, 0, width, 104, { fill: white, radius: 28, lifted: true }),
    box(20, 20, 64, 64, { fill: color, opacity: 0.12, radius: 20 }),
    symbol(icon, { x: 52, y: 52, size: 36, color }),
    text(title, 100, 47, { size: 28, color: ink }),
    text(line, 100, 80, { size: 22, color: grey, bold: false }),
  )
}
