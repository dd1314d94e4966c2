import { markRaw, reactive, shallowReactive, type Component } from 'vue'

/** A full-screen mask, or a card on one, above all pages. */
export interface Overlay {
  show: () => void
  close: () => void
  isVisible: () => boolean
}

interface Ground {
  background?: string
  /** Belongs to the phone itself and stands above the app. */
  ofSystem?: boolean
}

type Mask = Ground & Partial<Record<keyof Omit<Card, keyof Ground>, undefined>>

interface Card extends Ground {
  card: Component
  /** What a screen reader calls it, where it shows no headline. */
  name?: string
  /** The card handles its own taps. */
  props?: Record<string, unknown>
  /** What the system's back does, which never reaches the page. Held: only the card leads on. */
  onBack: 'held' | (() => void)
  /** The page below stays in the user's hands. */
  letsTapsThrough?: boolean
}

export type DrawnOverlay = (Mask | Card) & { id: number }

let lastId = 0
/** What is shown, the latest last. */
export const overlays = shallowReactive<DrawnOverlay[]>([])

/** Starts hidden. */
export function createOverlay(options: Mask | Card = {}): Overlay {
  const overlay: DrawnOverlay = markRaw({ ...options, id: ++lastId })
  const isVisible = () => overlays.includes(overlay)
  return {
    show: () => void (isVisible() || overlays.push(overlay)),
    close: () => void (isVisible() && overlays.splice(overlays.indexOf(overlay), 1)),
    isVisible,
  }
}

/** Toasts stand above everything and survive a change of page. */
export const notices = reactive({ toast: '', fades: true, lasts: false })
let endToast = () => undefined as void

function show(text: string, lasts: boolean) {
  const end = () => {
    if (endToast === end) notices.toast = ''
  }
  endToast = end
  Object.assign(notices, { toast: text, fades: true, lasts })
  return end
}

export function toast(text: string, ms = 2000) {
  setTimeout(show(text, false), ms)
}

/** Stays in sight until the function that it answers is called, or the user reads something newer. */
export const toastUntil = (text: string) => show(text, true)

/** The page itself says it, in its own place: once is enough, so the toast goes unseen. */
export function unsay(text: string) {
  if (notices.toast !== text) return
  notices.fades = false
  notices.toast = ''
}

/** What stands above one page must know it; `pages.ts`, which needs this file, tells it. */
let pageInSight = (): object | undefined => undefined
export const followPageInSight = (top: typeof pageInSight) => void (pageInSight = top)

interface Spinner {
  text: string
  page: object | undefined
  /** The page covers itself with one of its own. */
  isOfPage?: boolean
}
const spinners = shallowReactive(new Set<Spinner>())
const spinnersInSight = () => [...spinners].filter(({ page }) => page === pageInSight())

/** What the user is told to wait for, maybe without a word. Undefined: for nothing. */
export const waitingFor = () => spinnersInSight().findLast(({ isOfPage }) => !isOfPage)?.text

/** Whether something tells already that the user has to wait. */
export const isWaitShown = () => spinnersInSight().length > 0

/** For a page that covers itself while it waits. Answers how to end it. */
export function countAsSpinner(page: object | undefined) {
  const spinner = { text: '', page, isOfPage: true }
  spinners.add(spinner)
  return () => void spinners.delete(spinner)
}

/** Ms for which a call may hold back taps: on a silent line it takes a minute to fail. */
const longestHold = 10_000

/**
 * Holds back taps until the function that it answers is called, or the page is left. Of several,
 * each has its own end. With `after`, only a longer wait shows (ms), and a very long one lets the
 * user go on meanwhile.
 */
export function showLoading(
  text = '',
  { after = 0, letsGo = after > 0 }: { after?: number; letsGo?: boolean } = {},
): () => void {
  const spinner = { text, page: pageInSight() }
  const show = () => void spinners.add(spinner)
  const timers = letsGo ? [setTimeout(letGo, longestHold)] : []
  if (after) timers.push(setTimeout(show, after))
  else show()

  function end() {
    timers.forEach(clearTimeout)
    spinners.delete(spinner)
  }
  function letGo() {
    end()
    if (spinner.page === pageInSight()) toast('网络较慢，请稍候')
  }
  return end
}

export interface Question {
  title?: string
  content?: string
  confirmText?: string
  /** Empty: the only way on is the confirm button. */
  cancelText?: string
}

export const dialog = shallowReactive<{ question?: Question; answer: (yes: boolean) => void }>({
  answer: () => undefined,
})

/** The system's own dialog. Answers whether it was confirmed. */
export function askUser(question: Question): Promise<boolean> {
  dialog.answer(false)
  dialog.question = { confirmText: '确定', cancelText: '取消', ...question }
  return new Promise((resolve) => {
    dialog.answer = (yes) => {
      dialog.question = undefined
      dialog.answer = () => undefined
      resolve(yes)
    }
  })
}

export const sheet = shallowReactive<{ actions?: string[]; answer: (index: number) => void }>({
  answer: () => undefined,
})

/** A list of actions from the bottom of the screen. Answers the index, -1 when closed. */
export function chooseAction(actions: string[]): Promise<number> {
  sheet.answer(-1)
  sheet.actions = actions
  return new Promise((resolve) => {
    sheet.answer = (index) => {
      sheet.actions = undefined
      sheet.answer = () => undefined
      resolve(index)
    }
  })
}

/** Whatever the user is being asked: nothing comes of it any more. */
export function dropQuestions() {
  sheet.answer(-1)
  // Not even a no, which may lead on too.
  dialog.question = undefined
  dialog.answer = () => undefined
}

/** Whether something must be read before anything else. */
export const isHeld = () => overlays.some(({ onBack }) => onBack === 'held')

/** Whether anything stands above the pages. */
export const isCovered = () => !!(overlays.length || sheet.actions || dialog.question)

/** The system's back belongs to what is on top. False: nothing stands above the pages. */
export function takeSystemBack(): boolean {
  const systems = overlays.findLast(({ ofSystem }) => ofSystem)
  if (!systems && sheet.actions) {
    sheet.answer(-1)
  } else if (!systems && dialog.question) {
    // A question with one way on stays.
    if (dialog.question.cancelText) dialog.answer(false)
  } else {
    const onTop = systems ?? overlays.at(-1)
    if (!onTop) return false
    if (onTop.onBack !== 'held') onTop.onBack?.()
  }
  return true
}

/** The splash screen stands in `index.html`, before any code runs, until the app closes it. */
export function closeSplash() {
  const splash = document.getElementById('splash')
  if (!splash || splash.classList.contains('leaving')) return
  splash.classList.add('leaving')
  // What was said behind it can be read only now.
  if (notices.toast && !notices.lasts) toast(notices.toast)
  setTimeout(() => splash.remove(), 300)
}
