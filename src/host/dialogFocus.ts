import { nextTick, type Directive } from 'vue'
import { isField } from './keyboard'

/** What stands at its top: a title, a question or both. */
function headlineOf(dialog: HTMLElement) {
  const titles = dialog.querySelectorAll('h1, h2, :is(h1, h2) + p')
  const lines = titles.length ? titles : dialog.querySelectorAll('p')
  return Array.from(lines, ({ textContent }) => textContent.trim())
    .slice(0, 2)
    .join('，')
}
/** Those that have no name of their own: it changes with what they say. */
const namedByHeadline = new WeakSet<HTMLElement>()

function focusOn(dialog: HTMLElement) {
  // A page that is covered by now has nothing to say.
  if (dialog.closest('[aria-hidden=true]')) return
  if (!dialog.hasAttribute('aria-label')) namedByHeadline.add(dialog)
  if (namedByHeadline.has(dialog)) dialog.setAttribute('aria-label', headlineOf(dialog))
  // A field in it may have asked for the focus.
  if (dialog.contains(document.activeElement)) return
  if (!dialog.hasAttribute('tabindex')) dialog.tabIndex = -1
  dialog.focus({ preventScroll: true })
}

/** By dialog, what had the focus before it, and before the dialog that has led to it. */
const waysBack = new WeakMap<Element, HTMLElement[]>()

function wayBack() {
  const last = document.activeElement as HTMLElement | null
  const dialog = last?.closest('[role$=dialog]')
  return [...(last ? [last] : []), ...((dialog && waysBack.get(dialog)) ?? [])]
}

/** They may still fade. */
const closed = new WeakSet<Element>()

/** What has gone went with the dialog that it was in. */
function stands(element: HTMLElement) {
  const dialog = element.closest('[role$=dialog]')
  return element.getClientRects().length > 0 && !(dialog && closed.has(dialog))
}

/**
 * What opens above a page takes the focus, so that a screen reader tells its name or else its
 * headline. Call it before the dialog is drawn. Answers how to give the focus back.
 */
export function takeFocus(dialogOf: () => HTMLElement | undefined) {
  const way = wayBack()
  let dialog: HTMLElement | undefined
  const arrival = new MutationObserver(() => {
    arrival.disconnect()
    focusOn(dialog!)
  })
  void nextTick(() => {
    dialog = dialogOf()
    if (dialog) {
      waysBack.set(dialog, way)
      closed.delete(dialog)
    }
    // A card's code may still be on its way.
    if (dialog?.childElementCount) focusOn(dialog)
    else if (dialog) arrival.observe(dialog, { childList: true })
  })

  function giveBack() {
    const before = way.find(stands)
    // A field would bring its keyboard up again, and act as if it had been tapped.
    if (!before || isField(before) || before.closest('[aria-hidden=true]')) return
    const { activeElement, body } = before.ownerDocument
    const isLost = activeElement === body || dialog?.contains(activeElement)
    if (isLost) before.focus({ preventScroll: true })
  }
  return () => {
    arrival.disconnect()
    if (dialog) closed.add(dialog)
    // The Enter key that closes it would go on to press whatever has the focus by then.
    setTimeout(giveBack, 100)
  }
}

const returns = new WeakMap<HTMLElement, () => void>()

/** For a dialog that is drawn only while it is open. With false it is none. */
export const vTakesFocus: Directive<HTMLElement, boolean | undefined> = {
  created(dialog, { value = true }) {
    const giveBack = value && takeFocus(() => dialog)
    if (giveBack) returns.set(dialog, giveBack)
  },
  beforeUnmount: (dialog) => returns.get(dialog)?.(),
}
