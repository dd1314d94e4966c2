import { GridLayer, type Coords } from 'leaflet'
import { mapColors as colors } from '../systemColors'

// A quiet city without names, the same at every look: what lies under the markers where no map
// service is set. Lengths are px of zoom level 16, about 2 m each in China.

/** Between two lanes. Every fourth lane is a street, every sixteenth an avenue. */
const block = 84
const quarter = block * 4
const roads = [
  { apart: block, width: 7, fromZoom: 15, color: colors.street },
  { apart: quarter, width: 12, fromZoom: 13, color: colors.street },
  { apart: quarter * 4, width: 20, fromZoom: 10, color: colors.avenue },
]

type Point = [x: number, y: number]

const turned = 0.2
const [cos, sin] = [Math.cos(turned), Math.sin(turned)]
const bend = 90
/** From the streets' own grid to the world: turned a little, and never quite straight. */
function toWorld([a, b]: Point): Point {
  const x = a + 50 * Math.sin(b / 700) + 18 * Math.sin(b / 260)
  const y = b + 54 * Math.sin(a / 820) + 16 * Math.sin(a / 310)
  return [x * cos - y * sin, x * sin + y * cos]
}
const toGrid = ([x, y]: Point): Point => [x * cos + y * sin, y * cos - x * sin]

/** The same number from 0 to 1 for the same place. */
function chance(a: number, b: number) {
  const mixed = Math.sin(a * 127.1 + b * 311.7) * 43758.5453
  return mixed - Math.floor(mixed)
}

const box = (a: number, b: number, width: number, height: number): Point[] => [
  [a, b],
  [a + width, b],
  [a + width, b + height],
  [a, b + height],
]

/** Every multiple of a size that lies in a range, and the one before it. */
function* multiples(size: number, [from, to]: Point) {
  for (let at = Math.floor(from / size) * size; at <= to; at += size) yield at
}

/** Draws the square of the world whose upper left corner lies at x and y. */
function drawCity(draw: CanvasRenderingContext2D, [x, y]: Point, size: number, zoom: number) {
  const corners = box(x, y, size, size).map(toGrid)
  const inSight = [0, 1].map((axis): Point => {
    const values = corners.map((corner) => corner[axis])
    return [Math.min(...values) - bend, Math.max(...values) + bend]
  })
  const stride = Math.max(40, size / 32)

  /** Counted from the corner: a canvas is only exact near its origin. */
  function path(points: Iterable<Point>) {
    const drawn = new Path2D()
    for (const point of points) {
      const [worldX, worldY] = toWorld(point)
      drawn.lineTo(worldX - x, worldY - y)
    }
    return drawn
  }
  function fill(color: string, points: Point[]) {
    draw.fillStyle = color
    draw.fill(path(points))
  }

  /** Parks and ponds take a whole quarter. */
  const natureOf = (a: number, b: number) => {
    const kind = chance(Math.floor(a / quarter), Math.floor(b / quarter))
    if (kind < 0.03) return colors.water
    return kind < 0.13 ? colors.park : undefined
  }

  function drawQuarters() {
    for (const a of multiples(quarter, inSight[0])) {
      for (const b of multiples(quarter, inSight[1])) {
        const nature = natureOf(a, b)
        if (nature) fill(nature, box(a, b, quarter, quarter))
      }
    }
  }

  function drawHouses() {
    for (const a of multiples(block, inSight[0])) {
      for (const b of multiples(block, inSight[1])) {
        if (natureOf(a, b)) continue
        for (const [right, down] of box(0, 0, 1, 1)) {
          const [width, depth] = [chance(a + right, b), chance(a, b + down)]
          if (width + depth < 0.6) continue
          const corner: Point = [a + 13 + right * 32, b + 13 + down * 32]
          fill(colors.house, box(...corner, 12 + width * 14, 12 + depth * 14))
        }
      }
    }
  }

  function* line(at: (along: number) => Point, [from, to]: Point) {
    for (let along = from; along < to + stride; along += stride) yield at(along)
  }
  function stroke(color: string, width: number, lines: Path2D[]) {
    draw.strokeStyle = color
    draw.lineWidth = width
    for (const drawn of lines) draw.stroke(drawn)
  }

  /** A river winds through every city. */
  function drawRiver() {
    const sway = 700
    const [from, to] = inSight[0]
    for (const a of multiples(4300, [from - sway, to + sway])) {
      const course = (b: number): Point => [a + sway * Math.sin(b / 1500 + a), b]
      stroke(colors.water, 130, [path(line(course, inSight[1]))])
    }
  }

  function drawRoads(kinds: typeof roads) {
    // From far away they would shrink to nothing.
    const wider = Math.max(1, 2 ** (13 - zoom))
    const drawn = kinds
      .filter(({ fromZoom }) => zoom >= fromZoom)
      .map(({ apart, width, color }) => ({
        color,
        width: width * wider,
        lines: [
          ...[...multiples(apart, inSight[0])].map((a) => path(line((b) => [a, b], inSight[1]))),
          ...[...multiples(apart, inSight[1])].map((b) => path(line((a) => [a, b], inSight[0]))),
        ],
      }))
    for (const { width, lines } of drawn) stroke(colors.edge, width + 2 * wider, lines)
    for (const { width, lines, color } of drawn) stroke(color, width, lines)
  }

  // Lanes end at parks and at the water; the others lead across.
  const [lanes, ...others] = roads
  drawRoads([lanes])
  if (zoom >= 16) drawHouses()
  if (zoom >= 12) drawQuarters()
  if (zoom >= 10) drawRiver()
  drawRoads(others)
}

export class DrawnGround extends GridLayer {
  createTile({ x, y, z }: Coords) {
    const { x: px } = this.getTileSize()
    const tile = document.createElement('canvas')
    tile.width = tile.height = px * devicePixelRatio
    const draw = tile.getContext('2d')!
    draw.fillStyle = colors.land
    draw.fillRect(0, 0, tile.width, tile.height)

    const size = px * 2 ** (16 - z)
    draw.scale(tile.width / size, tile.width / size)
    drawCity(draw, [x * size, y * size], size, z)
    return tile
  }
}
