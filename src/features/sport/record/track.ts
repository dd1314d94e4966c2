/** A record's track on a map. */
import type { SportTrackPoint } from '@/api/sport'
import type { Point } from '@/host/geometry'
import type { MapLine, MapMarker, Position } from '@/host/map/types'

/** The south-western and the north-eastern corner of all points; none without any. */
export function cornersOf(track: Position[]): Point[] {
  if (!track.length) return []
  const corner = (pick: (a: number, b: number) => number) =>
    track.reduce<Point>(
      (found, { latitude, longitude }) => ({
        latitude: pick(found.latitude, Number(latitude)),
        longitude: pick(found.longitude, Number(longitude)),
      }),
      { latitude: Number(track[0].latitude), longitude: Number(track[0].longitude) },
    )
  return [corner(Math.min), corner(Math.max)]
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
