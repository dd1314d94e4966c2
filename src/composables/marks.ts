import { shallowReactive } from 'vue'
import type { Once } from '@/api/endpoint'
import { onLoginChange } from '@/config/login'
import { countTapOnce } from '@/host/doubleTap'
import { topPage } from '@/host/pages'
import { pic } from '@/settings'
import { showBelow, tellFailure } from './useSubmit'

/** The marks that are on their way to the backend, as the user wants them. */
const wishes = shallowReactive(new Map<string, boolean>())
onLoginChange(() => wishes.clear())

/** How many have set a mark, once the user's own has changed. */
export const countWith = (count: number, wasOn: boolean, isOn: boolean) =>
  Math.max(count + Number(isOn) - Number(wasOn), 0)

/**
 * A heart, a star or a follow as it is shown. `isOn` and `count` are the backend's: a record that is
 * read anew while the user's own mark is on its way neither turns it back nor counts it twice.
 */
export function markOf(about: string, isOn: boolean, count = 0) {
  const shown = wishes.get(about) ?? isOn
  return { isOn: shown, count: countWith(count, isOn, shown) }
}

const loaded = new Map<string, HTMLImageElement>()

/** The address of its picture. The other one is loaded too, since a tap can't wait for it. */
export function markPicture(isOn: boolean, on: string, off: string) {
  for (const address of [pic(on), pic(off)])
    if (!loaded.has(address)) loaded.set(address, Object.assign(new Image(), { src: address }))
  return pic(isOn ? on : off)
}

/**
 * Sets such a mark or takes it back. Everything that shows it with `markOf` does so at once, and goes
 * back, with a word, when it fails. `send` also changes the records, once the backend has accepted.
 * Who changes their mind meanwhile doesn't wait: what was tapped last is sent last. Answers whether
 * it was accepted; false to a tap that only joins another.
 */
export async function setMark(
  about: string,
  isOn: boolean,
  send: (isOn: boolean) => Promise<unknown>,
) {
  countTapOnce()
  const isUnderWay = wishes.has(about)
  wishes.set(about, isOn)
  if (isUnderWay) return false

  const page = topPage()
  let isAccepted = false
  while (wishes.has(about)) {
    const sent = wishes.get(about)!
    const isWanted = () => wishes.get(about) === sent
    try {
      await send(sent)
      isAccepted = true
    } catch (error) {
      isAccepted = false
      if (isWanted()) tellFailure(error)
    }
    if (isWanted()) wishes.delete(about)
  }
  showBelow(page)
  return isAccepted
}

/**
 * For a call that does or undoes, whichever isn't so yet. What a page shows may be older than what
 * was done on another phone, so it is sent only where it does what the user asked for.
 */
export async function toggleTo(
  isWanted: boolean,
  isOn: () => Promise<boolean | undefined>,
  toggle: (once: Once<void>) => Promise<unknown>,
) {
  const whatBecame = async () => (await isOn()) === isWanted
  if (!(await whatBecame())) await toggle({ whatBecame, isWanted })
}
