import { Polyline, type Map as Leaflet, type Point as Pixel } from 'leaflet'
import type { MapLine, Position } from './types'

export const lookOf = ({ color = 'var(--primary)', width = 5 }: MapLine) => ({
  color,
  weight: width,
})

/** A line is drawn in pieces of so many points: when it grows, only its last piece is drawn anew. */
const pieceLength = 300
const pxBetweenArrows = 44

/** Small angles along a line, pointing its way. */
function arrowsAlong(pixels: Pixel[], width: number) {
  const arrows: Pixel[][] = []
  let toNext = pxBetweenArrows / 2
  for (const [index, to] of pixels.slice(1).entries()) {
    const from = pixels[index]
    const length = from.distanceTo(to)
    for (; toNext < length; toNext += pxBetweenArrows) {
      const ahead = to.subtract(from).divideBy(length)
      const tip = from.add(ahead.multiplyBy(toNext))
      const tail = tip.subtract(ahead.multiplyBy(width * 0.36))
      const { x, y } = ahead.multiplyBy(width * 0.24)
      arrows.push([tail.add([-y, x]), tip, tail.add([y, -x])])
    }
    toNext -= length
  }
  return arrows
}

interface Piece {
  line: Polyline
  border?: Polyline
  /** While these stay the same, so does the piece. */
  madeOf: unknown[]
}

function takeOff({ line, border }: Piece) {
  line.remove()
  border?.remove()
}

/** Answers the function that makes a map show some lines. */
export function linesOn(map: Leaflet, toMap: (position: Position) => [number, number]) {
  const drawn: Piece[][] = []
  const arrows = new Polyline([], {
    interactive: false,
    className: 'map-arrows',
    color: 'var(--white)',
    weight: 1.2,
    smoothFactor: 0,
  })
  let arrowed: MapLine[] = []

  function drawArrows() {
    if (!arrowed.length) return void arrows.remove()
    const angles = arrowed.flatMap((line) =>
      arrowsAlong(
        line.points.map((point) => map.project(toMap(point))),
        lookOf(line).weight,
      ),
    )
    arrows.setLatLngs(angles.map((angle) => angle.map((pixel) => map.unproject(pixel))))
    arrows.addTo(map).bringToFront()
  }
  map.on('zoomend', drawArrows)

  /** The map works on all that it holds at every move: it gets only the pieces near its view. */
  function showWhatIsNear() {
    const near = map.getBounds().pad(0.5)
    const shown: Piece[] = []
    let hasGrown = false
    for (const piece of drawn.flat()) {
      const isNear = near.intersects(piece.line.getBounds())
      if (isNear) shown.push(piece)
      if (isNear === map.hasLayer(piece.line)) continue
      if (isNear) {
        piece.border?.addTo(map).bringToBack()
        piece.line.addTo(map)
        hasGrown = true
      } else {
        takeOff(piece)
      }
    }
    if (!hasGrown) return
    // Later lines lie on earlier ones, whichever came into sight first.
    for (const { line } of shown) line.bringToFront()
    arrows.bringToFront()
  }
  map.on('moveend', showWhatIsNear)

  function drawLine(line: MapLine, index: number) {
    const pieces = (drawn[index] ??= [])
    const { points, borderWidth } = line
    const count = Math.ceil((points.length - 1) / pieceLength)
    pieces.splice(Math.max(count, 0)).forEach(takeOff)
    for (let place = 0; place < count; place++) {
      const first = place * pieceLength
      const last = Math.min(first + pieceLength, points.length - 1)
      const madeOf = [points[first], points[last], last, line.color, line.width, borderWidth]
      if (pieces[place]?.madeOf.every((part, at) => part === madeOf[at])) continue
      if (pieces[place]) takeOff(pieces[place])
      const path = points.slice(first, last + 1).map(toMap)
      const look = { ...lookOf(line), interactive: false }
      const border = borderWidth
        ? new Polyline(path, {
            ...look,
            color: 'var(--white)',
            weight: look.weight + 2 * borderWidth,
          })
        : undefined
      pieces[place] = { line: new Polyline(path, look), border, madeOf }
    }
  }

  return (lines: MapLine[]) => {
    drawn.splice(lines.length).flat().forEach(takeOff)
    lines.forEach(drawLine)
    showWhatIsNear()
    arrowed = lines.filter((line) => line.arrows)
    drawArrows()
  }
}
