import { computed, shallowReactive } from 'vue'
import { lastChange } from '@/config/request'
import { failureIn } from '@/host/failure'
import { showBusy } from '@/host/busy'
import { countTapOnce } from '@/host/doubleTap'
import { toast } from '@/host/overlays'
import { currentPage, opened, showAnew, type Page } from '@/host/pages'

/** Without an answer, a tap would seem to do nothing. Everything else speaks for itself. */
export function tellFailure(error: unknown): undefined {
  const failure = failureIn(error)
  if (!failure) toast('操作失败，请稍后重试')
  else if (failure.kind === 'noAnswer') toast('网络异常，请稍后重试')
}

/** Once the user has closed the page of a tap, the one in sight shows what was changed. */
export function showBelow(page?: Page) {
  if (page?.closedAt && lastChange() > page.closedAt) showAnew()
}

interface Taps<Input extends unknown[]> {
  /** Ms after a tap within which another one does nothing. */
  apart?: number
  /** In a list, what a tap is about, such as the row's id: other rows don't wait for it. */
  about?: (...input: Input) => unknown
  /** The page shows at once what was asked for, so nothing has to say that it is under way. */
  shown?: boolean
}

/**
 * What a tap sends to the backend. Until that has ended, what was tapped says by itself that it is
 * under way, and further taps only say so again; a failure ends it too, and leaves the page as it
 * was. What must not happen twice is declared with `postOnce`.
 * When the user has closed the page meanwhile, the one in sight shows what was changed.
 */
export function useSubmit<Input extends unknown[]>(
  send: (...input: Input) => Promise<unknown>,
  { apart = 0, about = () => undefined, shown = false }: Taps<Input> = {},
) {
  const page = currentPage()
  /** What was tapped for it, and how to end what each tap shows. */
  const underWay = shallowReactive(new Map<unknown, (() => void)[]>())
  let tappedAt = -Infinity

  async function submit(...input: Input) {
    const subject = about(...input)
    const signs = underWay.get(subject)
    if (signs && !shown) signs.push(showBusy())
    if (signs || performance.now() - tappedAt < apart) return
    tappedAt = performance.now()
    underWay.set(subject, shown ? [] : [showBusy()])
    // The reply may be back before the second tap of a double tap.
    countTapOnce()
    try {
      await send(...input)
      // A page that it opens may be late: until that stands, this one could send again.
      await opened()
    } catch (error) {
      tellFailure(error)
    } finally {
      underWay.get(subject)?.forEach((endSign) => endSign())
      underWay.delete(subject)
      showBelow(page)
    }
  }

  return {
    submit,
    submitting: computed(() => underWay.size > 0),
    /** The same for one row, given what a tap on it gives. */
    isSubmitting: (...input: Input) => underWay.has(about(...input)),
  }
}
