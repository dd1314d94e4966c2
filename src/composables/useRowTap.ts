import { useSubmit } from './useSubmit'

/**
 * A tap on a row that asks the backend before it leads anywhere. Rows don't wait for each other:
 * `isLatest` tells whether the user has tapped another one meanwhile. `about` is as in `useSubmit`.
 */
export function useRowTap<Row>(
  act: (row: Row, isLatest: () => boolean) => Promise<unknown>,
  about: (row: Row) => unknown,
) {
  let latest: unknown
  const { submit } = useSubmit((row: Row) => act(row, () => latest === about(row)), { about })
  return (row: Row) => {
    latest = about(row)
    return submit(row)
  }
}
