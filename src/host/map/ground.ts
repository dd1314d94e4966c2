import { GridLayer, type Coords } from 'leaflet'
import { mapColors as colors } from '../systemColors'
import {
  bend,
  block,
  chance,
  natureOf,
  quarter,
  riverAt,
  rivers,
  toGrid,
  toWorld,
  type Spot,
} from './streets'

// What lies under the markers where no map service is set.

const roads = [
  { apart: block, width: 7, fromZoom: 15, color: colors.street },
  { apart: quarter, width: 12, fromZoom: 13, color: colors.street },
  { apart: quarter * 4, width: 20, fromZoom: 10, color: colors.avenue },
]

const box = (a: number, b: number, width: number, height: number): Spot[] => [
  [a, b],
  [a + width, b],
  [a + width, b + height],
  [a, b + height],
]

/** Every multiple of a size that lies in a range, and the one before it. */
function* multiples(size: number, [from, to]: Spot) {
  for (let at = Math.floor(from / size) * size; at <= to; at += size) yield at
}

/** Draws the square of the world whose upper left corner lies at x and y. */
function drawCity(draw: CanvasRenderingContext2D, [x, y]: Spot, size: number, zoom: number) {
  const corners = box(x, y, size, size).map(toGrid)
  const inSight = [0, 1].map((axis): Spot => {
    const values = corners.map((corner) => corner[axis])
    return [Math.min(...values) - bend, Math.max(...values) + bend]
  })
  const stride = Math.max(40, size / 32)

  /** Counted from the corner: a canvas is only exact near its origin. */
  function path(points: Iterable<Spot>) {
    const drawn = new Path2D()
    for (const point of points) {
      const [worldX, worldY] = toWorld(point)
      drawn.lineTo(worldX - x, worldY - y)
    }
    return drawn
  }
  function fill(color: string, points: Spot[]) {
    draw.fillStyle = color
    draw.fill(path(points))
  }

  function drawQuarters() {
    for (const a of multiples(quarter, inSight[0])) {
      for (const b of multiples(quarter, inSight[1])) {
        const nature = natureOf(a, b)
        if (nature) fill(colors[nature], box(a, b, quarter, quarter))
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
          const corner: Spot = [a + 13 + right * 32, b + 13 + down * 32]
          fill(colors.house, box(...corner, 12 + width * 14, 12 + depth * 14))
        }
      }
    }
  }

  function* line(at: (along: number) => Spot, [from, to]: Spot) {
    for (let along = from; along < to + stride; along += stride) yield at(along)
  }
  function stroke(color: string, width: number, lines: Path2D[]) {
    draw.strokeStyle = color
    draw.lineWidth = width
    for (const drawn of lines) draw.stroke(drawn)
  }

  function drawRiver() {
    const [from, to] = inSight[0]
    for (const a of multiples(rivers.apart, [from - rivers.sway, to + rivers.sway])) {
      stroke(colors.water, rivers.width, [path(line((b) => [riverAt(a, b), b], inSight[1]))])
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

export const tileSize = 256

export function groundTile({ x, y, z }: Pick<Coords, 'x' | 'y' | 'z'>, sharpness: number) {
  const tile = document.createElement('canvas')
  tile.width = tile.height = tileSize * sharpness
  const draw = tile.getContext('2d')!
  draw.fillStyle = colors.land
  draw.fillRect(0, 0, tile.width, tile.height)

  const size = tileSize * 2 ** (16 - z)
  draw.scale(tile.width / size, tile.width / size)
  drawCity(draw, [x * size, y * size], size, z)
  return tile
}

export class DrawnGround extends GridLayer {
  createTile(place: Coords) {
    return groundTile(place, devicePixelRatio)
  }
}
