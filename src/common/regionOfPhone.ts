import { ignoreFailure } from '@/host/failure'
import { locate } from '@/host/location'
import { setStored } from '@/host/storage'
import { regeocode } from './regeocode'

/** Where the phone is, as far as that can be told. Without a fix the stored city is forgotten. */
export async function regionOfPhone() {
  const point = await locate().catch(ignoreFailure)
  if (!point) return void setStored('cityCode', '')
  return regeocode(point).catch(ignoreFailure)
}

/** Makes the phone's district the stored one, and answers the name of its city. */
export async function adoptCityOfPhone() {
  const region = await regionOfPhone()
  if (!region) return undefined
  setStored('cityCode', region.adcode)
  // A municipality has no city above its districts.
  return region.city || region.province
}
