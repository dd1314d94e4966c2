// Widths are thousandths of a Chinese character: a sum of fractions could be rounded up once too often.
const whole = 1000

const narrow: [characters: string, width: number][] = [
  ['iljI', 295],
  ['frtJ', 398],
  ['szcx', 510],
  ['aoekvyEFLST', 579],
  ['bpqdghnuBKPRYXZ', 654],
  ['ACGUV', 748],
  ['wDHNOQ', 815],
  ['mM', 978],
  ['W', 1019],
  ['0123456789', 588],
  [".:;'", 257],
  ['{}()!', 340],
  ['-/?_*"', 503],
  ['$', 579],
  ['#', 654],
  ['~+=<^', 750],
  ['%&', 891],
  ['@', 1040],
  ['—', 1120],
]
const widths = new Map(
  narrow.flatMap(([characters, width]) => [...characters].map((one) => [one, width] as const)),
)

const widthOf = (unit: string) =>
  widths.get(unit) ?? (unit >= '\u0391' && unit <= '\uffe5' ? whole : 0)

const emoji = /\p{Emoji_Modifier_Base}\p{Emoji_Modifier}?|\p{Emoji_Presentation}|\p{Emoji}\uFE0F/gu
/** An emoji has been counted as its two code units already. */
const emojiCorrection = 1374 - 2 * whole

/** About how many Chinese characters wide a text is drawn. */
export function countLineStr(text: string) {
  const units = text.split('').reduce((sum, unit) => sum + widthOf(unit), 0)
  const emojis = text.match(emoji)?.length ?? 0
  return Math.max(Math.ceil((units + emojis * emojiCorrection) / whole), 0)
}
