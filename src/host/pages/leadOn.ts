/** Ways on from pages that have nothing more for the user. */
import { ask, retryAfter } from './turns'
import { openPages, topPage, type Page } from './stack'

/** Where pages lead that must not keep the user, until they have. At the start there is no page. */
export const waysOn = new Map<Page | undefined, () => Promise<boolean>>()

function shownOrLater(page: Page | undefined) {
  return new Promise<void>((resolve) => {
    const handlers = page && (page.handlers.show ??= new Set())
    const timer = setTimeout(goOn, retryAfter)
    function goOn() {
      clearTimeout(timer)
      handlers?.delete(goOn)
      resolve()
    }
    handlers?.add(goOn)
  })
}

/**
 * Leaves a page that has nothing more for the user: `leadOn(() => replace('…'))`. Where the code of
 * the next one can't be had, or a notification has laid another page over this one, it follows as
 * soon as it can. Answers false when the page was closed in another way.
 */
export async function leadOn(go: () => Promise<boolean>, from = topPage()): Promise<boolean> {
  if (from?.closed) return false
  waysOn.set(from, go)
  for (let again = false; waysOn.get(from) === go;) {
    if (from === topPage()) {
      if (await ask({ leadsOn: true, again }, go)) {
        waysOn.delete(from)
        return true
      }
      again = true
    }
    await shownOrLater(from)
  }
  return false
}

/** Runs when the user is back from the page in sight; at once where that is the only one. */
export function afterReturn(run: () => void) {
  const handlers = openPages.at(-2)?.handlers
  if (!handlers) return run()
  const shown = () => {
    handlers.show?.delete(shown)
    run()
  }
  ;(handlers.show ??= new Set()).add(shown)
}
