const characters = new Intl.Segmenter()

/** The first characters of a text. An emoji counts as one, and is never cut. */
export function beginningOf(text: string, most: number) {
  // None is shorter than one unit.
  if (text.length <= most) return text
  let end = 0
  let count = 0
  for (const { segment } of characters.segment(text)) {
    if (++count > most) break
    end += segment.length
  }
  return text.slice(0, end)
}

/** A text that is too long ends in "..." */
export function shortened(text: string, most: number) {
  const beginning = beginningOf(text, most)
  return beginning === text ? text : `${beginning}...`
}
