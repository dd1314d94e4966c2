// @vitest-environment happy-dom
import { createApp, defineComponent, h, ref, type Component } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { addressFor } from '@/api/address'
import { courseKind } from '@/api/booking'
import { setClient } from '@/api/endpoint'
import { onAppEvent } from '@/common/events'
import PageFrame from '@/host/PageFrame.vue'
import * as phone from '@/host/pages'
import AddressPage from './address.vue'

const pages = vi.hoisted(
  () => ({}) as Partial<Record<string, () => Promise<{ default: Component }>>>,
)
vi.mock('virtual:pages', () => ({ default: pages }))

const home = {
  id: '9007199254740993001',
  type: 0,
  realName: '苏小满',
  phone: '13800138000',
  name: '上海市  黄浦区',
  province: '上海市',
  city: '上海市',
  district: '黄浦区',
  detail: '6号楼 1203室',
  fullAddressName: '上海市  黄浦区 M50 创意园 A&B座 #2',
  cityCode: '310101',
  latitude: 31.2231,
  longitude: 121.4816,
  isDefault: 0,
}
setClient(async ({ params }) => ({ records: [{ ...home, ...params }], total: 1, pages: 1 }))

/** What happened on the page that books, in its order. */
const events: string[] = []
let startTime = ''
const booking = defineComponent((_, { expose }) => {
  const address = ref({})
  const form = ref({ startTime })
  onAppEvent('address:refresh', () => events.push('refresh'))
  expose({ address, form, getFare: () => events.push('fare') })
  return () => h('p')
})
const tab = defineComponent(() => () => h('p'))
pages['pages/coach/index'] = () => Promise.resolve({ default: tab })
const door = 'subPackages/coachOrUser/freeCreateOrder'
const parcel = 'subPackages/energyStore/productDetail'
pages[door] = pages[parcel] = () => Promise.resolve({ default: booking })
pages['subPackages/mine/setup/address/address'] = () => Promise.resolve({ default: AddressPage })

const screen = document.createElement('div')
createApp({
  render: () => phone.drawnPages.map((page) => h(PageFrame, { key: page.id, page })),
}).mount(screen)
await phone.openFirstPage()

const chooser = 'subPackages/mine/setup/address/address'
const rows = () => screen.querySelectorAll<HTMLElement>(`[data-route="${chooser}"] .address`)

async function open(query: phone.Queries[typeof chooser]) {
  if (query.fromPath === 'fromEnergy') await phone.push(parcel, { id: '1' })
  else await phone.push(door, { courseId: '1', courseType: courseKind.door })
  events.length = 0
  await phone.push(chooser, query)
  await vi.waitFor(() => expect(rows()).toHaveLength(1))
}

beforeEach(async () => {
  startTime = ''
  await phone.relaunch('pages/coach/index')
})

it.each([
  ['', ['refresh']],
  ['2026-01-31 08:30:00', ['fare', 'refresh']],
])('hands a picked address to the page that books, at "%s"', async (time, heard) => {
  startTime = time
  await open({ type: addressFor.coach, fromPath: 'fromOrder' })
  rows()[0].click()
  await vi.waitFor(() => expect(phone.stack()).toHaveLength(2))

  const { address, form } = phone.top(door)!
  expect(address).toEqual({
    name: home.name,
    phone: home.phone,
    detail: 'M50 创意园 A&B座 #26号楼 1203室',
    id: home.id,
  })
  expect(form).toEqual({
    startTime,
    cityCode: home.cityCode,
    latitude: home.latitude,
    longitude: home.longitude,
    userAddress: '上海市黄浦区M50创意园A&B座#26号楼 1203室',
    userAddressId: home.id,
  })
  expect(events).toEqual(heard)
})

it('hands the whole address to the page that sends a parcel', async () => {
  await open({ type: addressFor.parcels, fromPath: 'fromEnergy' })
  rows()[0].click()
  await vi.waitFor(() => expect(phone.stack()).toHaveLength(2))
  expect(phone.top(parcel)!.form).toMatchObject({
    ...home,
    type: 1,
    userAddress: '上海市上海市黄浦区M50 创意园 A&B座 #26号楼 1203室',
  })
})

it('picks nothing while addresses are managed, and tells when it closes', async () => {
  await open({})
  rows()[0].click()
  await phone.back()
  expect(phone.top(door)!.address).toEqual({})
  expect(events).toEqual(['refresh'])
})
