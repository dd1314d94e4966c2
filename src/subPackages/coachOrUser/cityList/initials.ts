/** The first character of each initial, as a dictionary orders them. I, U and V begin no word. */
const initials = 'ABCDEFGHJKLMNOPQRSTWXYZ'
const firstOf = [...'阿八嚓咑妸发旮铪丌咔垃妈拏噢妑七呥仨他屲夕丫帀']
/** Read otherwise in the names of cities than alone. */
const inCities: Record<string, string> = { 长: 'C', 重: 'C', 厦: 'X' }
const order = new Intl.Collator('zh-CN-u-co-pinyin')

/** The pinyin initial of a character, "#" for one that has none, and its place among equals. */
export function getFirstLetter(character: string): { firstletter: string; unicode: number } {
  const unicode = character.codePointAt(0) ?? 0
  const letter = character.toUpperCase()
  if (/^[A-Z]$/.test(letter)) return { firstletter: letter, unicode }
  if (!/^\p{Script=Han}$/u.test(character)) return { firstletter: '#', unicode }
  if (inCities[character]) return { firstletter: inCities[character], unicode }
  const after = firstOf.findIndex((first) => order.compare(character, first) < 0)
  return { firstletter: initials.at(after < 0 ? -1 : Math.max(after - 1, 0))!, unicode }
}
