import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref, type EffectScope } from 'vue'
import { followBrowserBack, startAnew } from './browserBack'

/** Ms until Chrome has gone where it was sent. */
const slow = 10

/** The history of Chrome: the app's own entry, after that of another site. */
function newHistory() {
  const handlers: Record<string, (event: object) => void> = {}
  const entries = ['another site', null].map((state: unknown) => ({ state, isSkipped: false }))
  let at = 1
  let isTapped = false
  /** Who goes on before it has arrived is counted from there, and only the last step arrives. */
  let ahead = at
  let arrival: ReturnType<typeof setTimeout>
  function goTo(entry: number) {
    if (!entries[entry]) return
    ahead = entry
    clearTimeout(arrival)
    arrival = setTimeout(() => {
      const isSeen = entries[entry].state !== entries[at].state
      at = entry
      if (at && isSeen) handlers.popstate({ state: entries[at].state })
    }, slow)
  }
  const add = (state: unknown) => {
    entries.splice(++at, Infinity, { state, isSkipped: false })
    ahead = at
  }
  vi.stubGlobal('addEventListener', (type: string, handler: () => void) => {
    handlers[type] = handler
  })
  vi.stubGlobal('location', { hash: '' })
  vi.stubGlobal('history', {
    get state() {
      return entries[at].state
    },
    get length() {
      return entries.length
    },
    pushState(state: unknown) {
      if (!isTapped) for (const entry of entries.slice(1)) entry.isSkipped = true
      add(state)
    },
    go: (steps: number) => goTo(ahead + steps),
  })
  return {
    isAtApp: () => at > 0,
    tap() {
      isTapped = true
      for (const entry of entries) entry.isSkipped = false
      handlers.click({})
    },
    /** In a web page inside the app, whose entries carry the app's state. */
    followLink: () => add(entries[at].state),
    async back() {
      isTapped = false
      goTo(entries.findLastIndex(({ isSkipped }, entry) => entry < ahead && !isSkipped))
      await vi.advanceTimersByTimeAsync(slow)
    },
  }
}

/** How many pages and cards "back" has to close. */
const open = ref(0)
let browser: ReturnType<typeof newHistory>
let app: EffectScope

async function rest() {
  await nextTick()
  await vi.advanceTimersByTimeAsync(1000)
}

beforeEach(() => {
  vi.useFakeTimers()
  open.value = 0
  browser = newHistory()
  app = effectScope()
  app.run(() =>
    followBrowserBack(
      () => open.value > 0,
      () => open.value > 0 && !!open.value--,
    ),
  )
})
afterEach(() => app.stop())

it('closes one thing after the other, however deep, and then leaves by one press', async () => {
  for (const pause of [rest, nextTick]) {
    browser.tap()
    open.value = 10
    await rest()
    for (let left = 9; left >= 0; left--) {
      await browser.back()
      expect(open.value).toBe(left)
      await pause()
    }
    await rest()
    expect(browser.isAtApp()).toBe(true)
  }
  await browser.back()
  expect(browser.isAtApp()).toBe(false)
})

it('closes a card that came by itself after a "back"', async () => {
  browser.tap()
  open.value = 1
  await rest()
  await browser.back()
  await rest()
  open.value = 1
  await rest()
  await browser.back()
  expect(open.value).toBe(0)
  await rest()
  expect(browser.isAtApp()).toBe(true)
})

it('counts the second press whenever it comes', async () => {
  for (const pause of [180, 185, 190, 195, 200, 210]) {
    browser.tap()
    open.value = 3
    await rest()
    await browser.back()
    await vi.advanceTimersByTimeAsync(pause)
    await browser.back()
    expect(open.value).toBe(1)
    open.value = 0
    await rest()
  }
})

it('leaves nothing behind of the links that were followed in a web page', async () => {
  browser.tap()
  open.value = 4
  await rest()
  browser.followLink()
  browser.followLink()
  browser.tap()
  open.value = 3
  await rest()
  for (const left of [2, 1, 0]) {
    await browser.back()
    expect(open.value).toBe(left)
  }
  await rest()
  // By itself, so nothing is added for it.
  open.value = 1
  await rest()
  expect(open.value).toBe(1)
  await browser.back()
  await rest()
  expect(open.value).toBe(0)
  await browser.back()
  expect(browser.isAtApp()).toBe(false)
})

it('leaves by one press where a tap has opened nothing', async () => {
  browser.tap()
  await rest()
  await browser.back()
  expect(browser.isAtApp()).toBe(false)
})

it('calls no reload off', async () => {
  browser.tap()
  open.value = 1
  await rest()
  const go = vi.spyOn(history, 'go')
  vi.stubGlobal('location', { hash: '', reload: () => undefined })
  startAnew()
  open.value = 0
  await rest()
  expect(go).not.toHaveBeenCalled()
})

it('takes no step right after a link has come', async () => {
  browser.tap()
  await vi.advanceTimersByTimeAsync(150)
  const go = vi.spyOn(history, 'go')
  Object.assign(history, { replaceState: () => undefined })
  vi.stubGlobal('location', { hash: '#/pages/mine/mine' })
  await browser.back()
  await vi.advanceTimersByTimeAsync(100)
  expect(go).not.toHaveBeenCalled()
})
