// @vitest-environment happy-dom
import { createApp, h, nextTick, ref, type ComponentPublicInstance } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import CalendarStrip from './CalendarStrip.vue'

type Strip = ComponentPublicInstance & {
  retract: boolean
  open: (isFolded: boolean) => void
  updateDate: (day: string) => void
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-12-26T09:00+08:00'), toFake: ['Date'] })
  vi.stubGlobal('matchMedia', () => ({ matches: true, addEventListener: () => undefined }))
})

const labelOf = (day: HTMLElement) => day.getAttribute('aria-label')

function stand(props: object) {
  const changes: unknown[] = []
  const strip = ref<Strip>()
  const root = document.createElement('div')
  createApp({
    render: () => h(CalendarStrip, { ref: strip, ...props, onChange: (c) => changes.push(c) }),
  }).mount(root)
  const inSight = '.period:not([inert]) .week:not([inert]) .day'
  const days = () => [...root.querySelectorAll<HTMLElement>(inSight)]
  const marked = (mark: string) =>
    days()
      .filter((day) => day.classList.contains(mark))
      .map((day) => `${labelOf(day)} ${day.textContent}`)
  const tap = async (label: string) => {
    days()
      .find((day) => labelOf(day) === label)!
      .click()
    await nextTick()
  }
  return { strip: strip.value!, changes, days, marked, tap }
}

it('chooses days in the week and in the month, and keeps the number of a chosen day', async () => {
  const { strip, changes, days, marked, tap } = stand({})
  expect([days().length, marked('chosen')]).toEqual([7, ['12月26日 今']])

  await tap('12月21日')
  expect(marked('chosen')).toEqual(['12月21日 21'])
  expect(marked('today')).toEqual(['12月26日 今'])

  strip.open(false)
  await nextTick()
  expect(days()).toHaveLength(35)
  await tap('1月2日')
  expect(marked('outside')).toHaveLength(4)
  expect(changes).toEqual([
    { fulldate: '2026-12-21', retract: true },
    { fulldate: '2027-01-02', retract: false },
  ])

  strip.updateDate('2027-02-14')
  strip.retract = true
  await nextTick()
  expect([days().length, marked('chosen')]).toEqual([7, ['2月14日 14']])
})

it('shows dots of other months only while folded, and takes no taps when it is to look at', async () => {
  const { strip, changes, marked, tap } = stand({
    value: '2026-12-30',
    dot_lists: ['2026-12-29', '2027-01-01'],
    disableTouch: true,
  })
  expect(marked('dotted')).toEqual(['12月29日 29', '1月1日 1'])
  await tap('12月31日')
  expect([changes, marked('chosen')]).toEqual([[], ['12月30日 30']])

  strip.open(false)
  await nextTick()
  expect(marked('dotted')).toEqual(['12月29日 29'])
})
