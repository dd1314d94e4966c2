import { markRaw, reactive, shallowReactive, type Component } from 'vue'

/** A full-screen mask, or a card on one, above all pages. */
export interface Overlay {
  show: () => void
  hide: () => void
  /** Takes it off the screen for good. */
  close: () => void
  isVisible: () => boolean
}

export interface DrawnOverlay {
  id: number
  visible: boolean
  background: string
  card?: Component
  props?: Record<string, unknown>
  /** Belongs to the phone itself and stands above the app. */
  ofSystem?: boolean
}

let lastId = 0
export const overlays = shallowReactive<DrawnOverlay[]>([])

/** Starts hidden. The card gets the props and handles its own taps. */
export function createOverlay(
  options: Partial<Pick<DrawnOverlay, 'background' | 'card' | 'props' | 'ofSystem'>> = {},
): Overlay {
  const overlay: DrawnOverlay = reactive({
    id: ++lastId,
    visible: false,
    background: options.background ?? 'var(--mask)',
    card: options.card && markRaw(options.card),
    props: options.props,
    ofSystem: options.ofSystem,
  })
  return {
    show() {
      if (!overlays.includes(overlay)) overlays.push(overlay)
      overlay.visible = true
    },
    hide: () => void (overlay.visible = false),
    close() {
      overlay.visible = false
      const index = overlays.indexOf(overlay)
      if (index >= 0) overlays.splice(index, 1)
    },
    isVisible: () => overlay.visible,
  }
}

/** Toasts stand above everything and survive a change of page. */
export const notices = reactive({ toast: '', fades: true })
let toastTimer: ReturnType<typeof setTimeout> | undefined

export function toast(text: string, ms = 2000) {
  clearTimeout(toastTimer)
  notices.toast = text
  notices.fades = true
  toastTimer = setTimeout(() => (notices.toast = ''), ms)
}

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
}
const spinners = shallowReactive(new Set<Spinner>())

/** What the user is told to wait for, maybe without a word. Undefined: for nothing. */
export const waitingFor = () => [...spinners].findLast(({ page }) => page === pageInSight())?.text

/**
 * Holds back taps until the function that it answers is called, or the page is left. Of several,
 * each has its own end. With `after`, only a longer wait shows: ms.
 */
export function showLoading(text = '', { after = 0 } = {}): () => void {
  const spinner = { text, page: pageInSight() }
  const show = () => void spinners.add(spinner)
  const timer = after ? setTimeout(show, after) : void show()
  return () => {
    clearTimeout(timer)
    spinners.delete(spinner)
  }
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
export function ask(question: Question): Promise<boolean> {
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

/** The system's back closes what asks; a question with one way on stays. False: nothing asks. */
export function dismissQuestion(): boolean {
  if (sheet.actions) sheet.answer(-1)
  else if (dialog.question?.cancelText) dialog.answer(false)
  else return Boolean(dialog.question)
  return true
}

/** The splash screen stands in `index.html`, before any code runs, until the app closes it. */
export function closeSplash() {
  const splash = document.getElementById('splash')
  if (!splash || splash.classList.contains('leaving')) return
  splash.classList.add('leaving')
  setTimeout(() => splash.remove(), 300)
}
