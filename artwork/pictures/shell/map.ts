import { picture } from '../../kinds'
import { red, white } from '../../palette'
import { circle, shape } from '../../parts'

export default {
  // Lies flat on the map and points ahead.
  'sorvek/map/runner.png': picture(
    80,
    80,
    circle(40, 40, 32, { fill: white, lifted: true }),
    circle(40, 40, 25, { fill: red }),
    shape('M40 24L52 54L40 47L28 54Z', white),
  ),
}
