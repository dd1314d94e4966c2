import { areaList } from '@vant/area-data'

const { province_list, city_list, county_list } = areaList

export interface Point {
  latitude: number
  longitude: number
}

/** The point that a call tells, in figures or texts; undefined when it is none. */
export function pointIn(told: {
  latitude?: number | string
  longitude?: number | string
}): Point | undefined {
  const [latitude, longitude] = [Number(told.latitude), Number(told.longitude)]
  const isPoint = latitude && longitude && Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180
  return isPoint ? { latitude, longitude } : undefined
}

export interface District extends Point {
  /** Six digits; the first two are the province's, the first four the city's. */
  code: string
  name: string
  province: string
  /** Empty in a municipality, which has no cities below it. */
  city: string
}

/** Where the districts stand in which the world's people live: latitude and longitude. */
const centres: Record<string, [number, number]> = {
  // Shanghai
  310101: [31.2304, 121.4737],
  310104: [31.1885, 121.4365],
  310105: [31.2204, 121.4246],
  310106: [31.2296, 121.4481],
  310107: [31.2496, 121.3971],
  310109: [31.2646, 121.505],
  310110: [31.2595, 121.526],
  310112: [31.1128, 121.3817],
  310113: [31.4045, 121.4896],
  310114: [31.3747, 121.2655],
  310115: [31.2215, 121.5447],
  310116: [30.7418, 121.342],
  310117: [31.0322, 121.2277],
  310118: [31.1497, 121.1242],
  310120: [30.9178, 121.4741],
  310151: [31.6229, 121.3975],
  // Hangzhou
  330102: [30.2425, 120.1693],
  330105: [30.3191, 120.1416],
  330106: [30.2594, 120.1301],
  330108: [30.2084, 120.212],
  330109: [30.1836, 120.2645],
  330110: [30.274, 119.9786],
  330111: [30.0489, 119.9605],
  330112: [30.2338, 119.7247],
  330113: [30.4192, 120.2994],
  330114: [30.3229, 120.4939],
  330122: [29.7937, 119.6914],
  330127: [29.6088, 119.042],
  330182: [29.4748, 119.2812],
  // Beijing
  110101: [39.9284, 116.4164],
  110102: [39.9123, 116.366],
  110105: [39.9215, 116.4435],
  110106: [39.8586, 116.2867],
  110107: [39.9064, 116.2229],
  110108: [39.9599, 116.2981],
  110109: [39.9404, 116.1019],
  110111: [39.7489, 116.1433],
  110112: [39.9099, 116.6564],
  110113: [40.1302, 116.6546],
  110114: [40.2207, 116.2312],
  110115: [39.7268, 116.3416],
  110116: [40.316, 116.6317],
  110117: [40.1406, 117.1214],
  110118: [40.3769, 116.8431],
  110119: [40.4567, 115.975],
}

const provinceCode = (code: string) => `${code.slice(0, 2)}0000`
/** Of the city in which a district lies. */
export const cityCode = (code: string) => `${code.slice(0, 4)}00`
/** Takes codes of districts and of cities. */
export const inSameCity = (a: string, b: string) => cityCode(a) === cityCode(b)

export const districts: District[] = Object.entries(centres).map(
  ([code, [latitude, longitude]]) => {
    const province = province_list[provinceCode(code)]
    const city = city_list[cityCode(code)]
    return {
      code,
      name: county_list[code],
      province,
      city: city === province ? '' : city,
      latitude,
      longitude,
    }
  },
)

/** A degree of latitude in km. */
const degree = 111.2

/** A place so many km north and east of a district's centre. */
export function placeIn(code: string, north: number, east: number) {
  const district = districts.find((known) => known.code === code)!
  const { latitude, longitude } = district
  return {
    district,
    latitude: latitude + north / degree,
    longitude: longitude + east / degree / Math.cos((latitude * Math.PI) / 180),
  }
}

const snap = (degrees: number) => Math.round(degrees * 100) / 100

/**
 * The middle of the square kilometre or so around a person. What tells how far they are, from
 * whichever place is asked, then never tells where they stand.
 */
export const coarse = ({ latitude, longitude }: Point): Point => ({
  latitude: snap(latitude),
  longitude: snap(longitude),
})

/** In metres, as the crow flies. */
export function distance(a: Point, b: Point) {
  const radians = Math.PI / 180
  const north = (a.latitude - b.latitude) * radians
  const east = (a.longitude - b.longitude) * radians * Math.cos(a.latitude * radians)
  return Math.round(Math.hypot(north, east) * 6_371_000)
}

/** Beyond this many metres from every centre, nobody knows where one is. */
const edge = 60_000

/** The district whose centre is nearest; none at sea or in another country. */
export function districtAt(point: Point): District | undefined {
  const [nearest] = districts
    .map((district) => ({ district, metres: distance(point, district) }))
    .sort((a, b) => a.metres - b.metres)
  return nearest.metres < edge ? nearest.district : undefined
}

const named = (list: Record<string, string>) =>
  Object.entries(list).map(([code, name]) => ({ code, name }))

export const provinces = named(province_list)

/** The cities of a province; a municipality is its own only city. */
export const citiesOf = (province: string) =>
  named(city_list).filter(({ code }) => provinceCode(code) === province)
