/** What a type of the catalogue lets through, as data that is there while the sandbox runs. */
export type Shape =
  | { is: 'anything' | 'string' | 'number' | 'boolean' | 'null' | 'missing' }
  | { is: 'exactly'; value: string | number | boolean }
  | { is: 'either'; of: Shape[] }
  | { is: 'list'; of: Shape }
  | { is: 'object'; fields: Record<string, Shape>; others?: Shape }

/** What an endpoint takes. */
export interface Input {
  query: Shape
  body: Shape
}

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * The place where a value leaves its shape, such as "body.list.0.id"; undefined when it fits.
 * In a query, `asText`, every value has become text and null was left out.
 */
function misfit(shape: Shape, value: unknown, place: string, asText: boolean): string | undefined {
  const unless = (fits: boolean) => (fits ? undefined : place)
  const firstOf = (parts: [name: string | number, Shape, unknown][]) =>
    parts
      .map(([name, part, content]) => misfit(part, content, `${place}.${name}`, asText))
      .find(Boolean)

  switch (shape.is) {
    case 'anything':
      return undefined
    case 'missing':
      return unless(value === undefined)
    case 'null':
      return unless(value === (asText ? undefined : null))
    case 'string':
      return unless(typeof value === 'string')
    case 'number':
      return unless(Number.isFinite(asText && value ? Number(value) : value))
    case 'boolean':
      return unless(asText ? value === 'true' || value === 'false' : typeof value === 'boolean')
    case 'exactly':
      return unless(value === (asText ? String(shape.value) : shape.value))
    case 'either': {
      const places = shape.of.map((one) => misfit(one, value, place, asText))
      // The deepest place belongs to the shape that was most likely meant.
      return places.includes(undefined)
        ? undefined
        : places.sort((a, b) => b!.length - a!.length)[0]
    }
    case 'list':
      if (asText) return unless(typeof value === 'string')
      if (!Array.isArray(value)) return place
      return firstOf(value.map((item, index) => [index, shape.of, item]))
    case 'object': {
      if (!isObject(value)) return place
      const { fields, others } = shape
      const names = Object.keys(others ? { ...value, ...fields } : fields)
      return firstOf(
        names.map((name) => [
          name,
          Object.hasOwn(fields, name) ? fields[name] : others!,
          value[name],
        ]),
      )
    }
  }
}

/** In letters. Files go another way, but for a signature, whose picture is a text. */
export const longestText = 20_000
const longest: Record<string, number> = { 'body.signature': 200_000 }

/** The place of a text without end, also in fields that nobody has declared, and however deep. */
function endless(value: unknown, name: string) {
  const parts: [place: string, value: unknown][] = [[name, value]]
  for (const [place, part] of parts) {
    if (typeof part === 'string' && part.length > (longest[place] ?? longestText)) return place
    if (typeof part !== 'object' || !part) continue
    for (const [field, inner] of Object.entries(part)) parts.push([`${place}.${field}`, inner])
  }
  return undefined
}

/** Where a call isn't what its endpoint declares; undefined when it is well-formed. */
export const malformedPart = (input: Input, { query, body }: { query: unknown; body: unknown }) =>
  misfit(input.query, query, 'query', true) ??
  misfit(input.body, body, 'body', false) ??
  endless(body, 'body')
