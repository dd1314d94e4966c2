type Fields = Record<string, unknown>

const isObject = (value: unknown): value is Fields => typeof value === 'object' && value !== null

const keyOf = (row: unknown) => (isObject(row) ? (row.id ?? row.userId) : undefined)

/** How something from the backend stands now, to be told from how it stands later. */
export const copyOf = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value)) as Value

const isUnchanged = (now: unknown, then: unknown) => JSON.stringify(now) === JSON.stringify(then)

/**
 * Lays a reply over what is shown. What the user has changed since the question (`asked` is a copy
 * from then) stays: the backend may have answered before. A record stays the same object, so that a
 * call about it that is still under way ends on what is in sight.
 */
export function renew<Value>(shown: Value, asked: Value, came: Value): Value {
  if (Array.isArray(shown) && Array.isArray(asked) && Array.isArray(came)) {
    const haveKeys = [...shown, ...came].every((row) => keyOf(row) !== undefined)
    if (haveKeys) return renewRows(shown, asked, came) as Value
  } else if (isObject(shown) && isObject(asked) && isObject(came)) {
    const fields: Fields = shown
    for (const field of Object.keys({ ...shown, ...came })) {
      fields[field] = renew(shown[field], asked[field], came[field])
    }
    return shown
  }
  return isUnchanged(shown, asked) ? came : shown
}

/** The same for rows that have an id. Those that were taken out since the question stay away. */
export function renewRows<Row>(shown: Row[], asked: Row[], came: Row[]): Row[] {
  const now = new Map(shown.map((row) => [keyOf(row), row]))
  const then = new Map(asked.map((row) => [keyOf(row), row]))
  return came.flatMap((row) => {
    const key = keyOf(row)
    const [known, before] = [now.get(key), then.get(key)]
    if (key === undefined || !before) return [row]
    // An id that comes twice is two rows.
    then.delete(key)
    return known ? [renew(known, before, row)] : []
  })
}
