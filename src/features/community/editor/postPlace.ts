import type { Region } from '@/common/regeocode'
import type { Point } from '@/host/location'
import { barePointName } from '@/host/places'

/** Where a post was written. */
export interface PostPlace extends Point {
  /** In a municipality, the province. */
  city: string
  adcode: string
  district: string
  province: string
  /** What the place is called. */
  address: string
}

export function postPlace(point: Point, region: Region, address: string): PostPlace {
  const { province, city, district, adcode } = region
  const { latitude, longitude } = point
  return { city: city || province, adcode, district, province, latitude, longitude, address }
}

export const regionNames = ({ province, city, district }: Region) =>
  [province, city, district].join(' ')

export const fullAddress = (region: Region) => region.address || regionNames(region)

/** Empty for a bare point of the map, too. */
export const placeName = ({ address = '' }: Partial<PostPlace>) =>
  address === barePointName ? '' : address

/** What a post is saved with. */
export const placeFields = (place: Partial<PostPlace>) => ({
  cityCode: place.adcode ?? '',
  cityName: place.city ?? '',
  latitude: place.latitude ?? '',
  longitude: place.longitude ?? '',
  publisherAddress: placeName(place),
})
