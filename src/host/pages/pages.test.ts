// @vitest-environment happy-dom
import { createApp, defineComponent, h, ref, type Component } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { courseKind } from '@/api/booking'
import type { Route } from '@/app.config'
import { chatKind } from '../im/message'
import { notices } from '../overlays'
import * as phone from '.'
import PageFrame from '../PageFrame.vue'

/** What happened on all pages, in its order. */
const events = vi.hoisted(() => [] as string[])

const pages = vi.hoisted(
  () => ({}) as Partial<Record<string, () => Promise<{ default: Component }>>>,
)
vi.mock('virtual:pages', () => ({ default: pages }))

/** A page that notes its events under its route's last word and publishes a small form. */
function stand(route: Route, more: () => void = () => undefined) {
  const name = route.split('/').at(-1)
  const component = defineComponent({
    setup(_, { expose }) {
      events.push(`${name} created`)
      phone.onLoad((query) => events.push(`${name} load ${JSON.stringify(query)}`))
      phone.onShow(() => events.push(`${name} show`))
      phone.onReady(() => events.push(`${name} ready`))
      phone.onHide(() => events.push(`${name} hide`))
      phone.onUnload(() => events.push(`${name} unload`))
      const info = ref({ name: 'old' })
      expose({ info, getFare: () => events.push(`fare of ${info.value.name}`) })
      more()
      return () => h('p', info.value.name)
    },
  })
  pages[route] = () => Promise.resolve({ default: component })
}

const ordering = 'subPackages/coachOrUser/freeCreateOrder'
const order = () => phone.push(ordering, { courseId: '1', courseType: courseKind.door })
const course = (name: string) => ({ name }) as phone.Published[typeof ordering]['info']
const newEvents = () => events.splice(0)
/** Whoever asks beforehand hears the same. */
function systemBack() {
  const takes = phone.takesBack()
  expect(phone.systemBack()).toBe(takes)
  return takes
}

stand('pages/coach/index')
stand('pages/mine/mine')
stand('subPackages/order/order')
stand('subPackages/order/doorDetail')
stand('subPackages/dd/imContent')
stand(ordering)

const faults: unknown[] = []
const app = createApp({
  render: () =>
    phone.drawnPages.map((page) =>
      h(
        PageFrame,
        { key: page.id, page },
        { broken: ({ retry }: { retry: () => void }) => h('button', { onClick: retry }) },
      ),
    ),
})
app.config.errorHandler = (fault) => faults.push(fault)
const screen = document.createElement('div')
app.mount(screen)
await phone.openFirstPage()

beforeEach(async () => {
  await phone.relaunch('pages/coach/index')
  newEvents()
})

describe('the page stack', () => {
  it('raises the events of opening, covering and closing in their order', async () => {
    await phone.push('subPackages/dd/imContent', {
      userId: 'a&b=c%',
      conversationType: chatKind.group,
      name: null,
    })
    expect(newEvents()).toEqual([
      'index hide',
      'imContent created',
      'imContent load {"userId":"a&b=c%","conversationType":"2"}',
      'imContent show',
      'imContent ready',
    ])
    await phone.replace('subPackages/order/doorDetail', { orderNumber: '1' })
    expect(newEvents().slice(0, 2)).toEqual(['imContent unload', 'doorDetail created'])
    await phone.back()
    expect(newEvents()).toEqual(['doorDetail unload', 'index show'])
  })

  it('lets a page read, replace and call what the page below published', async () => {
    let form: phone.Published[typeof ordering] | undefined
    stand('subPackages/coupon/couponList', () => {
      form = phone.below(ordering)
      events.push(`sees ${form?.info.name}`)
    })
    await order()
    await phone.push('subPackages/coupon/couponList')
    expect(newEvents()).toContain('sees old')
    const closed = phone.back()
    form!.info = course('new')
    await closed
    form!.getFare()
    expect(newEvents()).toEqual(['couponList unload', 'freeCreateOrder show', 'fare of new'])
  })

  it('offers to begin a page anew that can’t be drawn', async () => {
    await order()
    phone.top(ordering)!.info = undefined as never
    await vi.waitFor(() => expect(screen.querySelector('button')).toBeTruthy())
    expect(faults.splice(0)).toEqual([expect.any(TypeError)])
    newEvents()
    screen.querySelector('button')!.click()
    await vi.waitFor(() => expect(newEvents()).toContain('freeCreateOrder show'))
    expect(screen.querySelector('button')).toBeNull()
    expect(screen.textContent).toContain('old')
  })

  it('answers nothing of any other page, whatever it publishes', async () => {
    stand('subPackages/coupon/couponList', () => events.push(`sees ${phone.below(ordering)}`))
    await phone.push('subPackages/order/order')
    expect(phone.top(ordering)).toBeUndefined()
    await phone.push('subPackages/coupon/couponList')
    expect(newEvents()).toContain('sees undefined')
  })

  it('keeps the same route twice as two pages', async () => {
    await order()
    phone.top(ordering)!.info = course('first')
    await order()
    expect(phone.top(ordering)!.info.name).toBe('old')
    await phone.back()
    expect(phone.top(ordering)!.info.name).toBe('first')
  })

  it('creates a tab page once, and anew after a relaunch', async () => {
    await phone.push('subPackages/order/order')
    await phone.switchTab('pages/mine/mine')
    expect(newEvents()).toEqual([
      'index hide',
      'order created',
      'order load {}',
      'order show',
      'order ready',
      'order unload',
      'mine created',
      'mine load {}',
      'mine show',
      'mine ready',
    ])
    await phone.switchTab('pages/coach/index')
    expect(newEvents()).toEqual(['mine hide', 'index show'])
    await phone.relaunch('subPackages/order/order')
    expect(newEvents().slice(0, 2).sort()).toEqual(['index unload', 'mine unload'])
    expect(phone.stack()).toEqual(['subPackages/order/order'])
  })

  it('opens nothing where it must not', async () => {
    expect(await phone.pushAddress('/pages/mine/mine')).toBe(false)
    expect(await phone.pushAddress('/subPackages/nowhere')).toBe(false)
    // @ts-expect-error a tab
    expect(await phone.replace('pages/mine/mine')).toBe(false)
    // @ts-expect-error no tab
    expect(await phone.switchTab('subPackages/order/order')).toBe(false)
    expect(await phone.back()).toBe(false)
    expect(newEvents()).toEqual([])
  })

  it('lets a page refuse the system, never the page', async () => {
    let refuses = true
    const asked: string[] = []
    stand('subPackages/login/age', () =>
      phone.onBack((source) => {
        asked.push(source)
        return refuses
      }),
    )
    await phone.push('subPackages/login/age')
    expect(systemBack()).toBe(true)
    await aMoment()
    expect(phone.stack()).toHaveLength(2)
    expect(await phone.back()).toBe(true)

    refuses = false
    await phone.push('subPackages/login/age')
    expect(systemBack()).toBe(true)
    await aMoment()
    expect(phone.stack()).toHaveLength(1)
    expect(asked).toEqual(['system', 'page', 'system'])
    expect(systemBack()).toBe(false)
  })

  it('opens one page for two taps, and none when the user went back meanwhile', async () => {
    let arrive = () => undefined as void
    const component = defineComponent(() => () => h('p'))
    pages['subPackages/dingwei/index'] = () =>
      new Promise((resolve) => (arrive = () => resolve({ default: component })))
    const taps = [1, 2].map(async () => {
      await new Promise((resolve) => setTimeout(resolve))
      return phone.push('subPackages/dingwei/index')
    })
    await vi.waitFor(() => arrive())
    await new Promise((resolve) => setTimeout(resolve, 5))
    arrive()
    expect((await Promise.all(taps)).sort()).toEqual([false, true])

    const slow = phone.push('subPackages/dingwei/index')
    await new Promise((resolve) => setTimeout(resolve))
    expect(systemBack()).toBe(true)
    expect(await slow).toBe(false)
    expect(phone.stack()).toHaveLength(2)
  })
})

/** A page whose code arrives when the test says so. */
function standLater(route: Route) {
  let arrive = () => undefined as void
  const component = defineComponent(() => () => h('p'))
  pages[route] = () => new Promise((resolve) => (arrive = () => resolve({ default: component })))
  return () => arrive()
}
const aMoment = () => new Promise((resolve) => setTimeout(resolve))

describe('while the code of a page is on its way', () => {
  it('nothing but another relaunch holds a relaunch up', async () => {
    const arrive = standLater('subPackages/login/other')
    await phone.push('subPackages/order/order')
    const signedOut = phone.relaunch('subPackages/login/other')
    await aMoment()
    const others = [phone.back(), phone.switchTab('pages/mine/mine')]
    expect(systemBack()).toBe(true)
    arrive()
    expect(await signedOut).toBe(true)
    await Promise.all(others)
    expect(newEvents()).toContain('order unload')
    expect(phone.stack()).toEqual(['pages/mine/mine'])
  })

  it('the last of the tapped tabs opens, without waiting for the others', async () => {
    standLater('pages/community/index')
    const taps = (['pages/community/index', 'pages/mine/mine'] as const).map(async (tab) => {
      await aMoment()
      return phone.switchTab(tab)
    })
    expect(await Promise.all(taps)).toEqual([false, true])
    expect(phone.stack()).toEqual(['pages/mine/mine'])
  })

  it('the user may do something else, and a page that never comes is given up with a word', async () => {
    vi.useFakeTimers()
    standLater('subPackages/login/error')
    standLater('subPackages/login/age')
    const first = phone.push('subPackages/login/error')
    await vi.advanceTimersByTimeAsync(300)
    expect([phone.isLeaving.value, phone.isStalled.value]).toEqual([true, false])
    await vi.advanceTimersByTimeAsync(200)
    expect([phone.isLeaving.value, phone.isStalled.value]).toEqual([false, true])

    const second = phone.push('subPackages/login/age')
    expect(await first).toBe(false)
    await vi.advanceTimersByTimeAsync(9000)
    expect(notices.toast).toBe('')
    await vi.advanceTimersByTimeAsync(1000)
    expect(await second).toBe(false)
    expect(notices.toast).toBe('页面加载失败，请检查网络后重试')
    expect(await phone.push('subPackages/order/order')).toBe(true)
    vi.useRealTimers()
  })

  it('a page may refuse to open, and is asked each time', async () => {
    const mayOpen = vi.fn().mockResolvedValueOnce(false).mockResolvedValue(true)
    const component = defineComponent({ mayOpen, render: () => h('p') })
    pages['subPackages/sport/RealTime'] = () => Promise.resolve({ default: component })
    const open = () => phone.replace('subPackages/sport/RealTime')
    const before = phone.stack()
    expect([await open(), phone.stack()]).toEqual([false, before])
    expect(await open()).toBe(true)
  })

  it('the app may go to the back: each page is shown and hidden once', async () => {
    const opened = phone.push('subPackages/order/order')
    phone.hideTopPage()
    await opened
    expect(newEvents()).toEqual(['index hide', 'order created', 'order load {}', 'order ready'])
    phone.showTopPage()
    expect(newEvents()).toEqual(['order show'])
  })
})

describe('a page that must lead on', () => {
  /** Its code can't be had until the test says so. */
  function standOnceOnline(route: Route) {
    const component = defineComponent(() => () => h('p'))
    const missing = new TypeError('Failed to fetch dynamically imported module')
    let isOnline = false
    pages[route] = () =>
      isOnline ? Promise.resolve({ default: component }) : Promise.reject(missing)
    return () => void (isOnline = true)
  }
  /** A page without a way back, which leads to its summary. */
  async function openRun() {
    let lead = () => undefined as void
    stand('subPackages/sport/RealTime', () => {
      const page = phone.usePage()
      phone.onBack(() => true)
      lead = () =>
        void page.leadOn(() => phone.replace('subPackages/sport/endInfo', { id: '1', type: 1 }))
    })
    await phone.push('subPackages/sport/RealTime')
    return lead
  }
  const summary = ['pages/coach/index', 'subPackages/sport/endInfo']

  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())

  it('tries again by itself, and says so once', async () => {
    const comeOnline = standOnceOnline('subPackages/sport/endInfo')
    const lead = await openRun()
    lead()
    await vi.advanceTimersByTimeAsync(10)
    expect(notices.toast).not.toBe('')
    await vi.advanceTimersByTimeAsync(20_000)
    expect(notices.toast).toBe('')
    expect(systemBack()).toBe(true)
    comeOnline()
    await vi.advanceTimersByTimeAsync(3000)
    expect(phone.stack()).toEqual(summary)
  })

  it('is not called back by the system, however long the next page takes', async () => {
    const arrive = standLater('subPackages/sport/endInfo')
    const lead = await openRun()
    lead()
    await vi.advanceTimersByTimeAsync(100)
    expect(systemBack()).toBe(true)
    await vi.advanceTimersByTimeAsync(2000)
    expect(systemBack()).toBe(true)
    arrive()
    await vi.advanceTimersByTimeAsync(0)
    expect(phone.stack()).toEqual(summary)
  })

  it('waits for the user’s return from what was laid over it, and leads nowhere once closed', async () => {
    stand('subPackages/sport/endInfo')
    const lead = await openRun()
    await phone.push('subPackages/order/order')
    lead()
    await vi.advanceTimersByTimeAsync(10_000)
    expect(phone.stack()).toHaveLength(3)
    await phone.back()
    await vi.advanceTimersByTimeAsync(0)
    expect(phone.stack()).toEqual(summary)

    const again = await openRun()
    await phone.push('subPackages/order/order')
    again()
    await phone.back(2)
    await vi.advanceTimersByTimeAsync(10_000)
    expect(phone.stack()).toEqual(summary)
  })

  it('and a relaunch, which leaves nothing to go back to, comes through too', async () => {
    const comeOnline = standOnceOnline('subPackages/login/other')
    const signedOut = phone.relaunch('subPackages/login/other')
    await vi.advanceTimersByTimeAsync(5000)
    expect(phone.stack()).toEqual(['pages/coach/index'])
    comeOnline()
    await vi.advanceTimersByTimeAsync(3000)
    expect(await signedOut).toBe(true)
    expect(phone.stack()).toEqual(['subPackages/login/other'])
  })
})

it('goes on after a page that fails while it is created', async () => {
  const mistake = new Error('a mistake')
  const setup = () => {
    throw mistake
  }
  pages['subPackages/login/error'] = async () => ({ default: { setup, render: () => null } })
  await phone.push('subPackages/login/error')
  expect(faults).toContain(mistake)
  expect(await phone.back()).toBe(true)
  expect(await phone.push('subPackages/order/order')).toBe(true)
  expect(phone.stack()).toEqual(['pages/coach/index', 'subPackages/order/order'])
})

describe('what a page plans', () => {
  it('dies with it: no timer, no handler, and no page closed too many', async () => {
    await vi.waitFor(() => expect(phone.drawnPages).toHaveLength(1))
    vi.useFakeTimers()
    const ticks: string[] = []
    /** A part of the page that is gone before it. */
    const part = defineComponent(() => {
      const page = phone.usePage()
      page.pageInterval(100, () => ticks.push('again'))
      return () => null
    })
    const component = defineComponent(() => {
      const page = phone.usePage()
      const hasPart = ref(true)
      phone.onReady(() => (hasPart.value = false))
      page.pageTimer(150, () => ticks.push('once'))
      page.pageTimer(1000, () => void page.back())
      return () => hasPart.value && h(part)
    })
    pages['subPackages/dingwei/index'] = async () => ({ default: component })
    await phone.push('subPackages/order/order')
    for (let visit = 0; visit < 100; visit++) {
      await phone.push('subPackages/dingwei/index')
      if (visit === 0) vi.advanceTimersByTime(250)
      await phone.back()
      // The closed page slides out.
      vi.advanceTimersByTime(400)
    }
    expect(ticks).toEqual(['again', 'once', 'again'])
    vi.advanceTimersByTime(5000)
    expect(ticks).toHaveLength(3)
    expect(vi.getTimerCount()).toBe(0)
    expect(phone.drawnPages).toHaveLength(2)
    expect(phone.stack()).toHaveLength(2)
    vi.useRealTimers()
  })
})
