import { along, inWorld, routeFrom } from '../../src/host/map/routes'
import {
  block,
  natureOf,
  quarter,
  riverAt,
  rivers,
  toGrid,
  toWorld,
  type Spot,
} from '../../src/host/map/streets'
import { mapColors } from '../../src/host/systemColors'
import { picture, type Recipe } from '../kinds'
import { green, red, white } from '../palette'
import { box, circle, shape, stroke, symbol } from '../parts'

const [width, height] = [690, 454]
const margin = 56

const range = (count: number) => Array.from({ length: count + 1 }, (_, step) => step)
const outline = (spots: Spot[]) =>
  `M${spots.map((spot) => spot.map((px) => px.toFixed(1))).join('L')}`

/** The town around `middle`, as the app's map draws it. */
function town(middle: Spot, scale: number, placed: (world: Spot) => Spot) {
  const reach = width / scale / 1.5
  const [a0, b0] = toGrid(middle)
  const around = (centre: number, apart: number) =>
    range(Math.ceil((2 * reach) / apart) + 1).map(
      (step) => (Math.floor((centre - reach) / apart) + step) * apart,
    )
  const drawn = (spots: Spot[]) => outline(spots.map((spot) => placed(toWorld(spot))))
  const down = (a: (b: number) => number) => drawn(around(b0, reach / 30).map((b) => [a(b), b]))
  const across = (b: number) => drawn(around(a0, reach / 30).map((a) => [a, b]))
  /** None that would stand too close to tell apart. */
  const roads = (apart: number, color: string, px: number) =>
    apart * scale < 24
      ? []
      : [...around(a0, apart).map((a) => down(() => a)), ...around(b0, apart).map(across)].map(
          (road) => stroke(road, color, Math.min(px, (apart * scale) / 10)),
        )
  const nature = around(a0, quarter).flatMap((a) =>
    around(b0, quarter).flatMap((b) => {
      const kind = natureOf(a, b)
      const corners: Spot[] = [
        [a, b],
        [a + quarter, b],
        [a + quarter, b + quarter],
        [a, b + quarter],
      ]
      return kind ? [shape(drawn(corners), mapColors[kind])] : []
    }),
  )
  return [
    box(0, 0, width, height, { fill: mapColors.house }),
    ...roads(block, mapColors.street, 4),
    ...nature,
    ...around(a0, rivers.apart).map((a) =>
      stroke(
        down((b) => riverAt(a, b)),
        mapColors.water,
        rivers.width * scale,
      ),
    ),
    ...roads(quarter, mapColors.street, 7),
    ...roads(quarter * 4, mapColors.avenue, 9),
  ]
}

/** In the map's country: towards the poles a way would cross streets without end. */
const known = /^[1-5]\d\.\d{1,9}_(1[0-3]|[7-9])\d\.\d{1,9}_\d\d?(\.\d{1,3})?_\d{1,3}$/

/** A workout's way on a map of the town. Its name, "31.23_121.47_5.2_7": from where, the km, a seed. */
export function route(name: string): Recipe {
  const named = known.test(name) ? name : '31.23_121.47_5_0'
  const [latitude, longitude, km, seed] = named.split('_').map(Number)
  const placeAt = along(routeFrom({ latitude, longitude }, km * 1000, seed).slice(1, -1))
  const spots = range(240).map((step) => inWorld(placeAt((km * 1000 * step) / 240)))

  const [[left, right], [top, bottom]] = [0, 1].map((axis) =>
    [Math.min, Math.max].map((most) => most(...spots.map((spot) => spot[axis]))),
  )
  const scale = Math.min(
    (width - 2 * margin) / (right - left),
    (height - 2 * margin) / (bottom - top),
    2,
  )
  const middle: Spot = [(left + right) / 2, (top + bottom) / 2]
  const placed = ([x, y]: Spot): Spot => [
    width / 2 + (x - middle[0]) * scale,
    height / 2 + (y - middle[1]) * scale,
  ]

  const way = spots.map(placed)
  const end = ([x, y]: Spot, fill: string, icon: string) => [
    circle(x, y, 18, { fill, border: white, borderWidth: 4 }),
    symbol(icon, { x, y, size: 18 }),
  ]
  return picture(
    width,
    height,
    ...town(middle, scale, placed),
    stroke(outline(way), white, 14),
    stroke(outline(way), red, 8),
    ...end(way[0], green, 'ph:play-fill'),
    ...end(way.at(-1)!, red, 'ph:flag-checkered-fill'),
  )
}
