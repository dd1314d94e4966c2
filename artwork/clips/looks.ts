import { red, white } from '../palette'
import { pick } from '../seed'

/** Who is seen, and what they wear. `-f` or `-m` in the seed says whether a woman or a man. */
export function lookOf(
  seed: string,
  { tops, isBarefoot }: { tops: string[]; isBarefoot: boolean },
) {
  const skin = pick(`skin of ${seed}`, ['#FFD2AE', '#F7C39B', '#EDB185'])
  const top = pick(`top of ${seed}`, tops)
  return {
    isWoman: (/-([fm])(-|$)/.exec(seed)?.[1] ?? pick(`sex of ${seed}`, ['f', 'm'])) === 'f',
    isBarefoot,
    skin,
    neck: darker(skin, 0.08),
    hair: pick(`hair of ${seed}`, ['#241C22', '#3B2A26', '#5A382A']),
    top,
    sleeves: darker(top, 0.07),
    bottom: pick(`bottom of ${seed}`, ['#2B3040', '#2F3F73', '#43355F']),
    shoes: white as string,
    gloves: (top === red ? '#FFC53D' : red) as string,
  }
}

export type Look = ReturnType<typeof lookOf>

/** The same in the body's own shade. */
export const shaded = (look: Look, part: number) =>
  Object.fromEntries(
    Object.entries(look).map(([name, value]) => [
      name,
      typeof value === 'string' ? darker(value, part) : value,
    ]),
  ) as Look

/** Shadows lose less of their red, which keeps skin warm. */
function darker(color: string, part: number) {
  const digits = color.length === 4 ? color.replace(/\w/g, '$&$&') : color
  const channels = [0.7, 1.05, 1].map((weight, i) => {
    const value = parseInt(digits.slice(1 + i * 2, 3 + i * 2), 16) * (1 - part * weight)
    return Math.round(value).toString(16).padStart(2, '0')
  })
  return `#${channels.join('')}`
}
