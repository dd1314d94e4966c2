import type { Recipe } from './kinds'

type Value = number | number[]

/** A value that stays, or frame → value at that frame. */
type Course = Value | Record<number, Value>

/** A point of an outline: where it is, and its two handles from there. */
export type Corner = [at: number[], before: number[], after: number[]]

export interface Layer {
  /** A disc of this diameter, or a closed outline around 0. */
  shape: number | Corner[]
  color: string
  /** Only the outline, so thick. */
  line?: Course
  /** From the middle of the animation. */
  position?: Course
  /** In percent, as [x, y]. */
  scale?: Course
  opacity?: Course
  /** Degrees, clockwise. */
  turn?: Course
}

const listed = (value: Value) => [value].flat()

function property(course: Course) {
  if (typeof course === 'number' || Array.isArray(course)) return { a: 0, k: course }
  const ease = { o: { x: 0.3, y: 0 }, i: { x: 0.5, y: 1 } }
  const k = Object.entries(course).map(([t, value]) => ({ t: +t, s: listed(value), ...ease }))
  return { a: 1, k }
}

function geometry(shape: Layer['shape']) {
  if (typeof shape === 'number')
    return { ty: 'el', p: property([0, 0]), s: property([shape, shape]) }
  const [v, i, o] = [0, 1, 2].map((part) => shape.map((corner) => corner[part]))
  return { ty: 'sh', ks: { a: 0, k: { c: true, v, i, o } } }
}

function paint({ color, line }: Layer) {
  const channels = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16) / 255)
  const colored = { c: property([...channels, 1]), o: property(100) }
  return line ? { ty: 'st', ...colored, w: property(line), lc: 2, lj: 2 } : { ty: 'fl', ...colored }
}

/** A Lottie file of 30 frames a second. The first layer is the lowest. Square without a `height`. */
export const lottie =
  (
    { size, height = size, frames }: { size: number; height?: number; frames: number },
    ...layers: Layer[]
  ): Recipe =>
  async () => {
    const span = { ip: 0, op: frames, st: 0 }
    const middle = { ...span, ty: 3, ind: 1, ks: { p: property([size / 2, height / 2]) } }
    const drawn = layers.toReversed().map((layer, index) => ({
      ...span,
      ty: 4,
      ind: index + 2,
      parent: 1,
      ks: {
        p: property(layer.position ?? [0, 0]),
        s: property(layer.scale ?? [100, 100]),
        o: property(layer.opacity ?? 100),
        r: property(layer.turn ?? 0),
      },
      shapes: [geometry(layer.shape), paint(layer)],
    }))
    const file = {
      v: '5.7.0',
      fr: 30,
      ...span,
      w: size,
      h: height,
      assets: [],
      layers: [middle, ...drawn],
    }
    return Buffer.from(JSON.stringify(file))
  }
