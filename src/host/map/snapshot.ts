import { Bounds, CRS, LatLng, Util } from 'leaflet'
import { settings } from '@/settings'
import { failAs, Failure } from '../failure'
import { keepFile } from '../files'
import { groundTile, tileSize } from './ground'
import { lookOf } from './lines'
import type { MapLine, MapMarker, Position } from './types'

interface Scene {
  /** Px. */
  width: number
  height: number
  markers: MapMarker[]
  polylines: MapLine[]
  toMap: (position: Position) => [number, number]
}

const sharpness = 2
const margin = 30

/** Ms for each tile and marker. */
const patience = 8000

async function loaded(address: string) {
  const picture = new Image()
  picture.crossOrigin = 'anonymous'
  picture.src = address
  const tooLate = new Promise<never>((_, reject) =>
    setTimeout(reject, patience, new Failure('noAnswer', address)),
  )
  await Promise.race([picture.decode().catch(failAs('noAnswer')), tooLate])
  return picture
}

const tileAt = async (place: { x: number; y: number; z: number }) =>
  settings.mapTilesUrl
    ? loaded(Util.template(settings.mapTilesUrl, { ...place, s: 'a' }))
    : groundTile(place, sharpness)

/** A canvas knows no variables. */
const spelledOut = (color: string) =>
  color.replace(/var\((.+)\)/, (_, name: string) =>
    getComputedStyle(document.body).getPropertyValue(name),
  )

/** A JPEG file of all lines and markers on their ground, wherever the user has moved the map. */
export async function takeSnapshot({ width, height, markers, polylines, toMap }: Scene) {
  const pixelOf = (position: Position, zoom: number) =>
    CRS.EPSG3857.latLngToPoint(new LatLng(...toMap(position)), zoom)
  const shown = [...polylines.flatMap(({ points }) => points), ...markers]
  if (!shown.length) throw new Failure('unavailable', 'snapshot:fail nothing on the map')
  const all = new Bounds(shown.map((position) => pixelOf(position, 0)))
  const size = all.getSize()
  const fits = Math.min((width - 2 * margin) / size.x, (height - 2 * margin) / size.y, 2 ** 17)
  const z = Math.ceil(Math.log2(fits))
  const scale = fits / 2 ** z
  const reach = [width / scale / 2, height / scale / 2] as [number, number]
  const middle = all.getCenter().multiplyBy(2 ** z)
  const [corner, end] = [middle.subtract(reach), middle.add(reach)]
  const placeOf = (position: Position) => pixelOf(position, z).subtract(corner).multiplyBy(scale)

  const canvas = document.createElement('canvas')
  canvas.width = width * sharpness
  canvas.height = height * sharpness
  const draw = canvas.getContext('2d')!
  draw.scale(sharpness, sharpness)

  for (let x = Math.floor(corner.x / tileSize); x * tileSize < end.x; x++) {
    for (let y = Math.floor(corner.y / tileSize); y * tileSize < end.y; y++) {
      const [left, top] = [x * tileSize - corner.x, y * tileSize - corner.y]
      // A little too large: no seam shows between two tiles.
      const side = tileSize * scale + 0.5
      draw.drawImage(await tileAt({ x, y, z }), left * scale, top * scale, side, side)
    }
  }
  draw.lineCap = draw.lineJoin = 'round'
  for (const line of polylines) {
    const { color, weight } = lookOf(line)
    draw.strokeStyle = spelledOut(color)
    draw.lineWidth = weight * 0.7
    draw.beginPath()
    for (const { x, y } of line.points.map(placeOf)) draw.lineTo(x, y)
    draw.stroke()
  }
  for (const marker of markers) {
    const { iconPath, width = 40, height = 40 } = marker
    const { x, y } = placeOf(marker)
    if (iconPath) draw.drawImage(await loaded(iconPath), x - width / 2, y - height, width, height)
  }

  const file = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/jpeg', 0.9))
  if (!file) throw new Failure('unavailable', 'snapshot:fail')
  return keepFile(file, '.jpg')
}
