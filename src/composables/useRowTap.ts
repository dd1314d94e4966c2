import { currentPage, topPage } from '@/host/pages'
import { useSubmit } from './useSubmit'

interface Tap {
  /** The user has tapped no other row meanwhile. */
  isLatest: () => boolean
  /** Nor left the page: the tap may lead on. */
  isAwaited: () => boolean
}

/**
 * A tap on a row that asks the backend before it leads anywhere. Rows don't wait for each other.
 * `about` is as in `useSubmit`.
 */
export function useRowTap<Row>(
  act: (row: Row, tap: Tap) => Promise<unknown>,
  about: (row: Row) => unknown,
) {
  const page = currentPage()
  let latest: unknown
  const { submit } = useSubmit(
    (row: Row) => {
      const isLatest = () => latest === about(row)
      return act(row, { isLatest, isAwaited: () => isLatest() && page === topPage() })
    },
    { about },
  )
  return (row: Row) => {
    latest = about(row)
    return submit(row)
  }
}
