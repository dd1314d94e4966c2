import { icon, type Recipe } from '../kinds'
import { white } from '../palette'
import { circle, symbol } from '../parts'
import { svga, type Image, type Pose, type Sprite } from '../svga'

const screen = { width: 750, height: 1624, seconds: 2.6 }
/** Above the gift panel. */
const middle = { x: 375, y: 560 }

const clamp = (value: number) => Math.min(Math.max(value, 0), 1)
const slowing = (time: number) => 1 - (1 - clamp(time)) ** 3
const fade = (time: number) => clamp(Math.min(time, 1 - time) * 8)
/** Grows a little too far, and comes back. */
const spring = (time: number) => 1 - Math.exp(-9 * time) * Math.cos(16 * time)

const motions = {
  pops: (time) => ({ ...middle, scale: spring(time), turn: 7 * Math.sin(time * 14) * (1 - time) }),
  beats: (time) => ({ ...middle, scale: spring(time) * (0.94 + 0.07 * Math.sin(time * 26)) }),
  // Both linger in the middle of their way.
  flies(time) {
    const way = (2 * time - 1) ** 3 + (time - 0.5) / 5
    return { x: middle.x + way * 620, y: middle.y - way * 760 }
  },
  drives: (time) => ({
    x: middle.x - (2 * time - 1) ** 3 * 640,
    y: middle.y + 4 * Math.sin(time * 60),
  }),
} satisfies Record<string, (time: number) => Pose>

/** What is given, how it moves, and what flies out around it. */
const gifts: Record<string, [emoji: string, motion: keyof typeof motions, around: string]> = {
  heart: ['red-heart', 'beats', 'sparkling-heart'],
  rose: ['rose', 'pops', 'cherry-blossom'],
  muscle: ['flexed-biceps', 'beats', 'fire'],
  medal: ['1st-place-medal', 'pops', 'sparkles'],
  trophy: ['trophy', 'pops', 'confetti-ball'],
  crown: ['crown', 'pops', 'gem-stone'],
  car: ['racing-car', 'drives', 'sparkles'],
  rocket: ['rocket', 'flies', 'glowing-star'],
}

const imageOf = (emoji: string, size: number): Image => ({
  size,
  parts: [symbol(`emoji:${emoji}`, { x: size / 2, y: size / 2, size: size * 0.86, lifted: true })],
})

const halo: Image = {
  size: 600,
  parts: [300, 250, 200].map((radius) => circle(300, 300, radius, { fill: white, opacity: 0.16 })),
}

const burst = (image: Image, count = 18) =>
  Array.from({ length: count }, (_, index): Sprite => {
    const angle = (index / count) * 2 * Math.PI
    const ring = index % 3
    return {
      image,
      at(time) {
        const own = clamp((time - 0.08 - ring * 0.1) / 0.7)
        const distance = slowing(own) * (400 - ring * 60)
        return {
          x: middle.x + Math.cos(angle) * distance,
          y: middle.y + Math.sin(angle) * distance + own ** 2 * 120,
          scale: 1 - ring * 0.2,
          turn: own * (index % 2 ? 70 : -70),
          opacity: fade(own),
        }
      },
    }
  })

/** `<name>.png` stands in the gift panel, and `<name>.svga` plays over the room. */
export function gift(name: string): Recipe | undefined {
  if (!Object.hasOwn(gifts, name)) return undefined
  const [emoji, motion, around] = gifts[name]
  const animation = svga(screen, [
    { image: halo, at: (time) => ({ ...middle, scale: slowing(time * 3), opacity: fade(time) }) },
    ...burst(imageOf(around, 96)),
    {
      image: imageOf(emoji, 420),
      at: (time) => ({ ...motions[motion](time), opacity: fade(time) }),
    },
  ])
  return (ending) =>
    (ending === 'svga' ? animation : icon(`emoji:${emoji}`, { size: 112, fill: 0.9 }))(ending)
}
