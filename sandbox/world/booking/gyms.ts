import type { Course } from './courses'
import { inSameCity, placeIn, type Point } from '../shell/regions'

export interface Room {
  id: string
  name: string
  sports: string[]
  /** For one lesson, in yuan. */
  price: number
  pictures: string[]
}

export interface Gym extends Point {
  id: string
  name: string
  address: string
  district: string
  picture: string
  phone: string
  rooms: Room[]
}

const entries: [name: string, district: string, north: number, east: number, street: string][] = [
  ['燃点健身（人民广场店）', '310101', 0.2, -0.3, '福州路318号3层'],
  ['燃点健身（新天地店）', '310101', -0.9, 0.1, '马当路245号B1'],
  ['归巢运动空间', '310106', 0.5, 0.2, '铜仁路88号'],
  ['铁友力量工坊', '310106', -0.4, -0.7, '愚园路560弄2号'],
  ['云上瑜伽馆', '310105', 0.2, 0.5, '江苏路398号5层'],
  ['燃点健身（徐家汇店）', '310104', 0.8, 0.1, '天钥桥路123号4层'],
  ['西岸训练场', '310104', -1.4, 1.1, '龙腾大道2555号'],
  ['飞燕健身俱乐部', '310109', 0.3, -0.4, '四川北路1318号'],
  ['五角场体能中心', '310110', 1.9, -0.6, '政通路189号6层'],
  ['燃点健身（陆家嘴店）', '310115', 1.2, -3.6, '浦东南路899号2层'],
  ['世纪公园运动馆', '310115', -0.6, 0.8, '锦绣路1001号'],
  ['莘庄力量房', '310112', 0.6, 0.4, '莘建东路58号'],
  ['湖畔健身（西湖店）', '330106', 0.4, 0.6, '文三路477号'],
  ['望京拳击馆', '110105', 1.1, 0.9, '望京街9号'],
]

const roomKinds = [
  { name: '力量训练区', sports: ['strength', 'hiit', 'run', 'ball'], price: 40 },
  { name: '私教小教室', sports: ['strength', 'hiit', 'yoga', 'boxing', 'run', 'ball'], price: 60 },
  { name: '静修瑜伽室', sports: ['yoga'], price: 50 },
]

export const gyms = entries.map(([name, code, north, east, street], index): Gym => {
  const { district, latitude, longitude } = placeIn(code, north, east)
  const id = String(1_871_300_000_000_000_101n + BigInt(index))
  return {
    id,
    name,
    district: code,
    address: `${district.name}${street}`,
    latitude,
    longitude,
    picture: `/files/world/gyms/${id}.jpg`,
    phone: `021-5550${String(index + 1).padStart(4, '0')}`,
    rooms: roomKinds.map((room, place) => ({
      ...room,
      id: `${id}${place + 1}`,
      pictures: [1, 2].map((picture) => `/files/world/gyms/${id}-${place + 1}-${picture}.jpg`),
    })),
  }
})

export const gymById = (id: string) => gyms.find((gym) => gym.id === id)

export const roomsFor = (gym: Gym, course?: Course) =>
  gym.rooms.filter(({ sports }) => !course || sports.includes(course.sport))

/** Before the phone knows its city, those of every city count. */
export const gymsFor = (cityCode: string, course?: Course) =>
  gyms
    .filter(({ district }) => !cityCode || inSameCity(district, cityCode))
    .filter((gym) => roomsFor(gym, course).length > 0)
