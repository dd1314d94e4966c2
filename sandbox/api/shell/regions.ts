import { regionLevel, secondaryCity } from '../../../src/api/common'
import type { Contract, EndpointInfo } from '../../../src/api/endpoint'
import type { GeocoderReply } from '../../../src/common/regeocode'
import { answer } from '../../answer'
import { citiesOf, districtAt, provinces } from '../../world/shell/regions'

answer(regionLevel, () => provinces.map(({ code, name }) => ({ code, name, provinceName: name })))

answer(secondaryCity, ({ query: { code } }) =>
  citiesOf(code).map(({ name }) => ({ name, cityName: name })),
)

/** The map's web service; a deployment names another one in its settings. */
export const geocoder: EndpointInfo & Contract<{ location?: string }, undefined, GeocoderReply> = {
  method: 'GET',
  path: '/qen-map/v3/geocode/regeo',
  writes: false,
}

answer(
  geocoder,
  ({ query: { location = '' } }) => {
    const [longitude, latitude] = location.split(',').map(Number)
    const district = districtAt({ latitude, longitude })
    if (!district) return { status: '0', info: 'ENGINE_RESPONSE_DATA_ERROR' }
    const { province, city, name, code } = district
    return {
      status: '1',
      regeocode: {
        formatted_address: `${province}${city}${name}${streetAt(latitude, longitude)}`,
        // A missing text comes as an empty list.
        addressComponent: { province, city: city || [], district: name, adcode: code },
      },
    }
  },
  { open: true, bare: true },
)

const streets = ['香樟路', '云锦路', '海棠街', '新民路', '学院路', '滨江大道', '枫林路', '长乐街']

/** About every 400 metres another street. */
function streetAt(latitude: number, longitude: number) {
  const square = Math.floor(latitude * 250) * 7 + Math.floor(longitude * 250)
  const number = Math.floor(latitude * 10_000 + longitude * 10_000) % 600
  return `${streets[square % streets.length]}${number + 1}号`
}
