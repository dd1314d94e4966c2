/** A record's track on a map. */
import type { SportTrackPoint } from '@/api/sport'
import type { Point } from '@/host/geometry'
import type { MapLine, MapMarker, Position } from '@/host/map/types'

/** The south-western and the north-eastern corner of all points; none without any. */
export function cornersOf(track: Position[]): Point[] {
  if (!track.length) return []
  let [south, west, north, east] = [Infinity, Infinity, -Infinity, -Infinity]
  for (const point of track) {
    const latitude = Number(point.latitude)
    const longitude = Number(point.longitude)
    south = Math.min(south, latitude)
    north = Math.max(north, latitude)
    west = Math.min(west, longitude)
    east = Math.max(east, longitude)
  }
  return [
    { latitude: south, longitude: west },
    { latitude: north, longitude: east },
  ]
}

/** The stretches between the pauses. */
export function runsOf(track: SportTrackPoint[]) {
  const runs: SportTrackPoint[][] = []
  for (const [index, point] of track.entries()) {
    if (!index || point.pauseFlag !== track[index - 1].pauseFlag) runs.push([])
    runs.at(-1)!.push(point)
  }
  return runs
}

export const trackLine = (points: Position[]): MapLine => ({ points, width: 6 })

/** Where a track begins and ends. */
export function endsOf(track: Position[], [start, end]: string[], height = 24): MapMarker[] {
  if (!track.length) return []
  return [
    { ...track[0], id: 1, name: '开始', iconPath: start, width: 20, height },
    { ...track.at(-1)!, id: 2, name: '结束', iconPath: end, width: 20, height },
  ]
}
