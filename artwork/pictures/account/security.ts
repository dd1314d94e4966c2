import { picture, spot } from '../../kinds'
import { line, red, silver, white } from '../../palette'
import { box, circle, group, symbol } from '../../parts'
import { person } from '../../people'

export default {
  // On the red top of the real-name page
  'sorvek/security/identity.png': picture(
    240,
    220,
    group(
      { x: 10, y: 34, turn: -6 },
      box(0, 10, 204, 136, { fill: white, radius: 20, lifted: true }),
      box(20, 34, 62, 74, { fill: 'rose', radius: 12 }),
      person('su', { x: 20, y: 44, size: 62 }),
      box(98, 40, 82, 12, { fill: silver, radius: 6 }),
      box(98, 64, 62, 12, { fill: line, radius: 6 }),
      box(98, 88, 74, 12, { fill: line, radius: 6 }),
      box(20, 122, 160, 10, { fill: line, radius: 5 }),
    ),
    symbol('ph:shield-fill', { x: 186, y: 160, size: 104, color: white }),
    symbol('ph:shield-check-fill', { x: 186, y: 160, size: 84, color: red }),
  ),
  // Beside the promise of the emergency contacts
  'sorvek/security/contacts.png': picture(
    240,
    230,
    circle(120, 118, 108, { fill: white, opacity: 0.6 }),
    symbol('ph:shield-fill', { x: 120, y: 118, size: 190, color: red, lifted: true }),
    symbol('ph:phone-call-fill', { x: 120, y: 114, size: 80 }),
    symbol('emoji:sparkles', { x: 206, y: 46, size: 40 }),
  ),
  'sorvek/empty/blocked.png': spot('emoji:dove', { size: 320 }),
}
