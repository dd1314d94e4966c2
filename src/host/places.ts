import { settings } from '@/settings'
import { metresBetween, type Point } from './geometry'

/** A place that the phone's map knows. */
export interface Place extends Point {
  name: string
  /** Street and number. */
  address: string
  /** From the point that was asked about, in metres. */
  distance: number
}

/** The name of a point that was picked where the map knows no place. */
export const barePointName = '地图位置'

/** Only the backend in a box has places. A real coach would look for a made-up house. */
export const knowsPlaces = !settings.baseURL

/**
 * The simulated map knows a place about every 250 metres, wherever on earth: each square of the
 * grid always has the same one.
 */
const square = 0.0025
const names = [
  '梧桐',
  '香樟',
  '海棠',
  '云锦',
  '翠湖',
  '丽景',
  '锦绣',
  '星河',
  '枫林',
  '阳光',
  '金桂',
]
const kinds = ['里小区', '苑', '花园', '公寓', '大厦', '广场', '中心', '公园', '体育馆', '小学']
const streets = ['香樟路', '云锦路', '海棠街', '新民路', '学院路', '滨江大道', '枫林路', '长乐街']

/** The same number from 0 to 1 for the same square and use. */
function chance(row: number, column: number, use: number) {
  const wave = Math.sin(row * 127.1 + column * 311.7 + use * 74.7) * 43_758.5453
  return wave - Math.floor(wave)
}

function placeIn(row: number, column: number): Omit<Place, 'distance'> {
  const pick = (list: string[], use: number) =>
    list[Math.floor(chance(row, column, use) * list.length)]
  const number = Math.floor(chance(row, column, 1) * 400) + 1
  const isStudio = chance(row, column, 2) < 0.06
  return {
    name: isStudio
      ? `M${number} 创意园 A&B座 #${(number % 9) + 1}`
      : pick(names, 3) + pick(kinds, 4),
    address: `${pick(streets, 5)}${number}号`,
    latitude: (row + 0.2 + chance(row, column, 6) * 0.6) * square,
    longitude: (column + 0.2 + chance(row, column, 7) * 0.6) * square,
  }
}

/**
 * The nearest places first; those with a name or address that holds the keyword, if there is one.
 * Where none are known, the point itself.
 */
export function placesNear(point: Point, keyword = '', most = 30): Place[] {
  if (!knowsPlaces)
    return keyword ? [] : [{ ...point, name: barePointName, address: barePointName, distance: 0 }]
  const reach = keyword ? 24 : 3
  const row = Math.floor(point.latitude / square)
  const column = Math.floor(point.longitude / square)
  const offsets = Array.from({ length: 2 * reach + 1 }, (_, index) => index - reach)
  return offsets
    .flatMap((north) => offsets.map((east) => placeIn(row + north, column + east)))
    .map((place) => ({ ...place, distance: Math.round(metresBetween(point, place)) }))
    .sort((a, b) => a.distance - b.distance)
    .filter(({ name, address }) => `${name} ${address}`.includes(keyword.trim()))
    .filter(({ name }, index, all) => all.findIndex((place) => place.name === name) === index)
    .slice(0, most)
}
