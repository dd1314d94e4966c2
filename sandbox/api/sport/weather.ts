import type { Contract, EndpointInfo } from '../../../src/api/endpoint'
import { settings } from '../../../src/settings'
import { answer } from '../../answer'
import { weatherAt } from '../../world/sport/weather'

type Service = EndpointInfo &
  Contract<{ key?: string; location?: string }, undefined, { code: string; now?: object }>

/** The weather's web service; a deployment names another one in its settings. */
function tell(path: string, nowOf: (weather: ReturnType<typeof weatherAt>) => object) {
  const service: Service = { method: 'GET', path: `/qen-weather${path}`, writes: false }
  answer(
    service,
    ({ query: { key, location = '' } }) => {
      if (key !== settings.weatherKey) return { code: '401' }
      const [longitude, latitude] = location.split(',').map(parseFloat)
      const isOnEarth = Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90
      return isOnEarth ? { code: '200', now: nowOf(weatherAt(latitude)) } : { code: '400' }
    },
    { open: true, bare: true },
  )
}

tell('/v7/weather/now', ({ sky, celsius }) => ({ text: sky, temp: String(celsius) }))
tell('/v7/air/now', ({ fineDust }) => ({ pm2p5: String(fineDust) }))
