// @vitest-environment happy-dom
import { createApp, defineComponent, h, type Component } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import Overlays from '@/host/Overlays.vue'
import PageFrame from '@/host/PageFrame.vue'
import * as phone from '@/host/pages'
import { setStored } from '@/host/storage'
import { contactGate, minorsGate, realNameGate } from './gates'

const pages = vi.hoisted(
  () => ({}) as Partial<Record<string, () => Promise<{ default: Component }>>>,
)
vi.mock('virtual:pages', () => ({ default: pages }))

const routes = [
  'pages/coach/index',
  'pages/index/index',
  'subPackages/order/order',
  'subPackages/mine/authen',
  'subPackages/mine/setup/contacts/contacts',
] as const
for (const route of routes) {
  const component = defineComponent(() => () => h('p', route))
  pages[route] = () => Promise.resolve({ default: component })
}

const screen = document.createElement('div')
createApp({
  render: () => [phone.drawnPages.map((page) => h(PageFrame, { key: page.id, page })), h(Overlays)],
}).mount(screen)
await phone.openFirstPage()

const card = () => screen.querySelector('[role=dialog] article')?.textContent ?? ''
async function tap(label: string) {
  const buttons = [...screen.querySelectorAll<HTMLElement>('[role=dialog] button')]
  buttons.find(({ textContent }) => textContent?.trim() === label)!.click()
  await vi.waitFor(() => expect(card()).toBe(''))
}

beforeEach(async () => {
  setStored('userInfo', {})
  await phone.relaunch('pages/coach/index')
  await phone.push('subPackages/order/order')
})

it.each([
  ['isRealName', realNameGate, '同意', 'subPackages/mine/authen'],
  ['isUrgencyList', contactGate, '去填写', 'subPackages/mine/setup/contacts/contacts'],
] as const)('stops an action and leads to what is missing: %s', async (flag, gate, yes, route) => {
  expect(gate()).toBe(false)
  await vi.waitFor(() => expect(card()).not.toBe(''))
  await tap('取消')
  expect(phone.stack()).toHaveLength(2)

  gate()
  await vi.waitFor(() => expect(card()).not.toBe(''))
  await tap(yes)
  await vi.waitFor(() => expect(phone.stack().at(-1)).toBe(route))

  setStored('userInfo', { [flag]: 1 })
  expect(gate()).toBe(true)
})

it('keeps a minor out of a page, also when another page covers it for a while', async () => {
  expect(minorsGate()).toBe(true)
  setStored('userInfo', { isAdolescentModel: 1 })
  await phone.back()
  minorsGate({ leaves: true })
  await vi.waitFor(() => expect(card()).toContain('青少年模式下，该内容不可访问'))
  await phone.push('subPackages/order/order')
  await vi.waitFor(() => expect(card()).toBe(''))
  await phone.back()
  await vi.waitFor(() => expect(card()).not.toBe(''))
  await tap('我知道了')
  await vi.waitFor(() => expect(phone.stack()).toEqual(['pages/index/index']))
})

it('takes its card away with the page', async () => {
  realNameGate()
  realNameGate('trade')
  await vi.waitFor(() => expect(screen.querySelectorAll('[role=dialog]')).toHaveLength(1))
  await phone.back()
  await vi.waitFor(() => expect(card()).toBe(''))
})
