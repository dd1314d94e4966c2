import { drills } from '../../clips/drills'
import { figure } from '../../clips/figure'
import { lookOf } from '../../clips/looks'
import { badge, icon, picture, spot } from '../../kinds'
import { gold, grey, ink, red, white } from '../../palette'
import { box, circle, group, symbol } from '../../parts'

const stretching = figure(
  drills['side-bend'],
  0.25,
  lookOf('news-f', { tops: [red], isBarefoot: false }),
)

/** The action library and an action's page. */
export default {
  'sorvek/3.8.15/bg.png': picture(
    750,
    420,
    box(0, 0, 750, 420, { fill: 'blush' }),
    circle(680, 40, 190, { fill: white, opacity: 0.3 }),
    circle(40, 250, 120, { fill: white, opacity: 0.25 }),
  ),
  'sorvek/3.8.15/notice.png': picture(
    300,
    300,
    circle(150, 150, 138, { fill: 'rose' }),
    symbol('ph:sparkle-fill', { x: 256, y: 50, size: 34, color: gold }),
    symbol('ph:sparkle-fill', { x: 30, y: 210, size: 22, color: gold }),
    group({ x: 144, y: 268, scale: 0.52 }, ...stretching),
  ),
  'sorvek/3.8.15/search.png': icon('ph:magnifying-glass-bold', { size: 34, color: grey }),
  'sorvek/3.8.15/share.png': icon('ph:share-fat', { size: 46, color: ink }),
  // The voice button shows what the explanation does, not what a tap would do.
  'sorvek/3.8.15/play.png': icon('ph:waveform-bold', { size: 36, color: red }),
  'sorvek/3.8.15/pause.png': icon('ph:speaker-high-fill', { size: 36, color: ink }),
  'sorvek/3.6.5/empty.png': spot('emoji:running-shoe', { size: 320 }),
  'sorvek/3.6.5/act.png': badge('ph:barbell-fill', { size: 200, color: red, ground: 'rose' }),
}
