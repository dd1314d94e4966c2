/** Reading the fields of a message, as a table of offsets describes them. */

/** A message, one text of two lower-case hex digits for each byte. */
export type HexTexts = readonly string[]

export const toHexTexts = (bytes: Uint8Array): HexTexts =>
  Array.from(bytes, (value) => value.toString(16).padStart(2, '0'))

export const scaled = (digits: number, decimals: number) => digits / 10 ** decimals

/** The number in the two bytes from `at`, the low one first. */
export const convertNumber = (hex: HexTexts, at: number, decimals: number) =>
  scaled(parseInt(hex[at + 1] + hex[at], 16), decimals)

/** The same with the high byte first. */
export const convertBigNumber = (hex: HexTexts, at: number, decimals: number) =>
  scaled(parseInt(hex[at] + hex[at + 1], 16), decimals)

interface Field<Value> {
  /** The offset of its last byte. */
  last: number
  read: (hex: HexTexts) => Value
}

export const byte = (at: number): Field<number> => ({
  last: at,
  read: (hex) => parseInt(hex[at], 16),
})

const twoBytes =
  (convert: typeof convertNumber) =>
  (at: number, { decimals = 0 } = {}): Field<number> => ({
    last: at + 1,
    read: (hex) => convert(hex, at, decimals),
  })

export const littleEndian = twoBytes(convertNumber)
export const bigEndian = twoBytes(convertBigNumber)

const pairsJoinedBy =
  (separator: string) =>
  (first: number, last: number): Field<string> => ({
    last,
    read: (hex) =>
      hex
        .slice(first, last + 1)
        .join(separator)
        .toUpperCase(),
  })

/** Such as 5A01001F. */
export const digits = pairsJoinedBy('')
/** Such as C8:47:8C:21:5A:03. */
export const address = pairsJoinedBy(':')

/** Turns a table of fields into its reader, which answers nothing for a message that is too short. */
export function layout<Values>(table: { [Name in keyof Values]: Field<Values[Name]> }) {
  const fields = Object.entries<Field<unknown>>(table)
  return (hex: HexTexts) => {
    if (fields.some(([, { last }]) => last >= hex.length)) return undefined
    return Object.fromEntries(fields.map(([name, { read }]) => [name, read(hex)])) as Values
  }
}
