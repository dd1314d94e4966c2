import { locate } from '@/host/location'
import { request } from '@/host/network'
import { settings } from '@/settings'

/** What the weather service tells of a place. `temp` is in degrees Celsius. */
export interface Weather {
  text: string
  temp: string
}
export interface AirQuality {
  pm2p5: string
}

async function askNow<Now>(path: string, location: string) {
  const params = { key: settings.weatherKey, location }
  const { data } = await request({ url: `${settings.weatherUrl}${path}`, params })
  return (data as { now?: Now } | null)?.now
}

/** Weather and air where the phone is. Undefined unless the service knows both. */
export async function weatherHere() {
  const { longitude, latitude } = await locate()
  const location = `${longitude},${latitude}`
  const [weather, airQuality] = await Promise.all([
    askNow<Weather>('/v7/weather/now', location),
    askNow<AirQuality>('/v7/air/now', location),
  ])
  return weather && airQuality && { weather, airQuality }
}
