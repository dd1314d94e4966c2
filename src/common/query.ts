/** Reads what a query carries as text. A link may put anything there: what doesn't fit is undefined. */

export type Check<Value> = (value: unknown) => value is Value

export const isText = (value: unknown): value is string => typeof value === 'string'

/** A number, or one written in decimals. */
export const isNumeric = (value: unknown): value is number | string =>
  (!isText(value) || /^-?\d+(\.\d+)?$/.test(value)) &&
  Number.isFinite(isText(value) ? Number(value) : value)

/** The backend leaves a field out, or writes null. */
export const optional =
  <Value>(check: Check<Value>): Check<Value | null | undefined> =>
  (value): value is Value | null | undefined =>
    value === undefined || value === null || check(value)

export const listOf =
  <Item>(check: Check<Item>): Check<Item[]> =>
  (value): value is Item[] =>
    Array.isArray(value) && value.every(check)

/** Every field of the type needs its check. Further fields pass. */
export const recordOf =
  <Shape>(checks: { [Field in keyof Shape]-?: Check<Shape[Field]> }): Check<Shape> =>
  (value): value is Shape =>
    typeof value === 'object' &&
    value !== null &&
    !Array.isArray(value) &&
    Object.entries<Check<unknown>>(checks).every(([field, check]) =>
      check(Reflect.get(value, field)),
    )

/** `jsonIn(query.payInfo, isPayInfo)` */
export function jsonIn<Value>(text: string | undefined, check: Check<Value>): Value | undefined {
  let value: unknown
  try {
    value = JSON.parse(text ?? '')
  } catch (fault) {
    if (fault instanceof SyntaxError) return undefined
    throw fault
  }
  return check(value) ? value : undefined
}

/** Not for ids: they exceed a number. */
export const numberIn = (text: string | undefined) => (isNumeric(text) ? Number(text) : undefined)

/** `choiceIn(query.type, [1, 2, 3]) ?? 1` */
export const choiceIn = <const Choice extends string | number>(
  text: string | undefined,
  choices: readonly Choice[],
) => choices.find((choice) => String(choice) === text)
