import { LayerGroup, Polyline, type Map as Leaflet, type Point as Pixel } from 'leaflet'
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

/** Answers the function that makes a map show some lines. */
export function linesOn(map: Leaflet, toMap: (position: Position) => [number, number]) {
  const drawn: { group: LayerGroup; pieces: { piece: LayerGroup; madeOf: unknown[] }[] }[] = []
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

  function drawLine(line: MapLine, index: number) {
    const { group, pieces } = (drawn[index] ??= { group: new LayerGroup().addTo(map), pieces: [] })
    const { points } = line
    const count = Math.ceil((points.length - 1) / pieceLength)
    for (const { piece } of pieces.splice(Math.max(count, 0))) group.removeLayer(piece)
    for (let place = 0; place < count; place++) {
      const first = place * pieceLength
      const last = Math.min(first + pieceLength, points.length - 1)
      const madeOf = [points[first], points[last], last, line.color, line.width, line.borderWidth]
      if (pieces[place]?.madeOf.every((part, at) => part === madeOf[at])) continue
      const piece = pieces[place]?.piece.clearLayers() ?? new LayerGroup().addTo(group)
      const path = points.slice(first, last + 1).map(toMap)
      const look = { ...lookOf(line), interactive: false }
      new Polyline(path, look).addTo(piece)
      if (line.borderWidth) {
        const border = { color: 'var(--white)', weight: look.weight + 2 * line.borderWidth }
        new Polyline(path, { ...look, ...border }).addTo(piece).bringToBack()
      }
      pieces[place] = { piece, madeOf }
    }
  }

  return (lines: MapLine[]) => {
    for (const { group } of drawn.splice(lines.length)) group.remove()
    lines.forEach(drawLine)
    arrowed = lines.filter((line) => line.arrows)
    drawArrows()
  }
}
