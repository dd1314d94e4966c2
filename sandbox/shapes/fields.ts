import type { Shape } from './shape'

const variantsOf = (shape: Shape): Exclude<Shape, { is: 'either' }>[] =>
  shape.is === 'either' ? shape.of.flatMap(variantsOf) : [shape]

/** The names of all fields in a shape, however deep. */
export const fieldsIn = (shape: Shape): string[] =>
  variantsOf(shape).flatMap((one) => {
    if (one.is === 'list') return fieldsIn(one.of)
    if (one.is !== 'object') return []
    return Object.entries(one.fields).flatMap(([name, field]) => [name, ...fieldsIn(field)])
  })

export const isListOfTexts = (shape: Shape) =>
  variantsOf(shape).some((one) => one.is === 'list' && one.of.is === 'string')

/** The least that fits a shape, around what is given of it. Fields that it lacks are left out. */
export function filled(shape: Shape, given?: unknown): unknown {
  const variants = variantsOf(shape)
  if (given === undefined && variants.some(({ is }) => is === 'missing')) return undefined
  const known = (one: Shape) => Object.keys(given ?? {}).filter((it) => fieldsIn(one).includes(it))
  const [one] = variants.sort((a, b) => known(b).length - known(a).length)
  if (one.is === 'missing') return typeof given === 'object' ? undefined : given
  if (one.is === 'list') return Array.isArray(given) ? given.map((it) => filled(one.of, it)) : []
  if (one.is === 'object') {
    const values = { current: 1, size: 100, ...(given as object) } as Record<string, unknown>
    return Object.fromEntries(
      Object.entries(one.fields).map(([name, field]) => [name, filled(field, values[name])]),
    )
  }
  if (given !== undefined) return given
  if (one.is === 'exactly') return one.value
  return { string: '', number: 1, boolean: false, null: null, anything: null }[one.is]
}
