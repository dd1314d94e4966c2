/** In WGS-84. */
export interface Point {
  latitude: number
  longitude: number
}

/** Metres from one place to another, as the crow flies. */
export function metresBetween(from: Point, to: Point) {
  const radians = Math.PI / 180
  const north = (to.latitude - from.latitude) * radians
  const east =
    (to.longitude - from.longitude) *
    radians *
    Math.cos(((from.latitude + to.latitude) / 2) * radians)
  return Math.hypot(north, east) * 6_371_000
}
