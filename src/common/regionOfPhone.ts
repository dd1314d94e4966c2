import { ignoreFailure } from '@/host/failure'
import { locate } from '@/host/location'
import { setStored } from '@/host/storage'
import { regeocode } from './regeocode'

/**
 * Where the phone is. Without a fix the stored city is forgotten, and there is no region; rejects
 * when only the map can't be asked.
 */
export async function regionOfPhone() {
  const point = await locate().catch(ignoreFailure)
  if (!point) return void setStored('cityCode', '')
  return regeocode(point)
}

/** Makes the phone's district the stored one, and answers the name of its city: empty without one. */
export async function adoptCityOfPhone() {
  const region = await regionOfPhone()
  if (!region) return ''
  setStored('cityCode', region.adcode)
  // A municipality has no city above its districts.
  return region.city || region.province
}
