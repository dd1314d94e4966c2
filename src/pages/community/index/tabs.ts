import { shortened } from '@/common/shortened'

/** A tab's code is also the `type` of its feed at the backend. */
export const codes = { square: 0, follow: 1, city: 2, circles: 3, notes: 5, partners: 6 } as const
export type TabCode = (typeof codes)[keyof typeof codes]

export interface Tab {
  name: string
  value: TabCode
  /** Pictures in place of the name: selected, and not. */
  imgs?: string
  imgs1?: string
}

/** The city stands among them once it is known. */
export const tabsWith = (city: string): Tab[] => [
  { name: '关注', value: codes.follow },
  { name: '广场', value: codes.square },
  ...(city ? [{ name: city, value: codes.city }] : []),
  { name: '动动', value: codes.notes, imgs: '3.6.6/tabs.png', imgs1: '3.6.6/tabs1.png' },
  { name: '搭子', value: codes.partners },
  { name: '圈子', value: codes.circles },
]

/** A city's name, short enough for a tab. */
export const shortName = (city: string) => shortened(city.split('市')[0], 4)
