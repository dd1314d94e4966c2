import { expect, it } from 'vitest'
import { shortName } from './tabs'

it.each([
  ['杭州市', '杭州'],
  ['呼和浩特市', '呼和浩特'],
  ['黔东南苗族侗族自治州', '黔东南苗...'],
])('calls %s %s', (city, name) => expect(shortName(city)).toBe(name))
