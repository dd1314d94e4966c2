import gcoord from 'gcoord'

/** The shift changes by less than a metre within a cell, and is dear to work out. */
const cellsADegree = 1000
let known = { row: NaN, column: NaN, north: 0, east: 0 }

/** Where a fix of the phone (WGS-84) lies on a Chinese map (GCJ-02): latitude and longitude. */
export function onChineseMap(latitude: number, longitude: number): [number, number] {
  const row = Math.round(latitude * cellsADegree)
  const column = Math.round(longitude * cellsADegree)
  // Along a track, the next point mostly lies in the same cell.
  if (row !== known.row || column !== known.column) {
    const middle: [number, number] = [column / cellsADegree, row / cellsADegree]
    const [east, north] = gcoord.transform(middle, gcoord.WGS84, gcoord.GCJ02)
    known = { row, column, north: north - middle[1], east: east - middle[0] }
  }
  return [latitude + known.north, longitude + known.east]
}
