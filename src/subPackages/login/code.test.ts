// @vitest-environment happy-dom
import { createApp, defineComponent, h, type Component } from 'vue'
import { expect, it, vi } from 'vitest'
import { setClient, type Call } from '@/api/endpoint'
import { device } from '@/host/device'
import { Failure } from '@/host/failure'
import PageFrame from '@/host/PageFrame.vue'
import * as phone from '@/host/pages'
import { getStored } from '@/host/storage'
import CodePage from './code.vue'

const pages = vi.hoisted(
  () => ({}) as Partial<Record<string, () => Promise<{ default: Component }>>>,
)
vi.mock('virtual:pages', () => ({ default: pages }))
vi.mock('@/chat/launch', () => ({ openChats: () => undefined }))

// Reports of the app's use go past the client.
device.online = false

/** What the backend was asked, but for reports. */
const calls: Call[] = []
setClient(async (call) => {
  if (call.path.endsWith('/send-validate')) {
    calls.push(call)
    return { id: `code-${calls.length}` }
  }
  if (!call.path.endsWith('/oauth/token')) return {}
  calls.push(call)
  if ((call.params as { value: string }).value !== '246810')
    throw new Failure('refused', '验证码错误', { code: 10001 })
  return { access_token: 'login', user_id: '7', detail: { rongToken: 'chat', isFirstLogin: 0 } }
})

const numberPage = defineComponent((_, { expose }) => {
  expose({ phone: '13700137000' })
  return () => h('p')
})
pages['pages/coach/index'] = () => Promise.resolve({ default: () => h('p') })
pages['subPackages/login/other'] = () => Promise.resolve({ default: numberPage })
pages['subPackages/login/code'] = () => Promise.resolve({ default: CodePage })

const screen = document.createElement('div')
createApp({
  render: () => phone.drawnPages.map((page) => h(PageFrame, { key: page.id, page })),
}).mount(screen)
await phone.openFirstPage()

it('signs in with the code sent to the number of the page below', async () => {
  await phone.push('subPackages/login/other')
  await phone.push('subPackages/login/code')
  expect(screen.textContent).toContain('+86 137****7000')
  expect(calls.splice(0)).toMatchObject([{ body: { phone: '13700137000' } }])

  const input = screen.querySelector<HTMLInputElement>('[aria-label=验证码]')!
  const type = (digits: string) => {
    input.value = digits
    input.dispatchEvent(new Event('input'))
  }
  type('123456')
  await vi.waitFor(() => expect(input.value).toBe(''))

  type('246810')
  const button = screen.querySelector<HTMLButtonElement>('.sure_btn')!
  await vi.waitFor(() => expect(button.disabled).toBe(false))
  button.click()
  await vi.waitFor(() => expect(phone.stack()).toEqual(['pages/coach/index']))
  const sent = { phone: '13700137000', id: 'code-1', grant_type: 'sms' }
  expect(calls).toMatchObject([
    { params: { ...sent, value: '123456' } },
    { params: { ...sent, value: '246810' } },
  ])
  expect(getStored('token')).toBe('login')
})
