import { deflateSync } from 'node:zlib'
import type { Recipe } from './kinds'
import { svg, type Part } from './parts'
import { render } from './render'

/** Where a sprite's middle is at one moment. `turn`: degrees, clockwise. */
export interface Pose {
  x: number
  y: number
  scale?: number
  turn?: number
  opacity?: number
}

/** A square picture. */
export interface Image {
  size: number
  parts: Part[]
}

export interface Sprite {
  image: Image
  /** `time` runs from 0 to 1. */
  at: (time: number) => Pose
}

// An SVGA file is one deflated protocol buffer. These write its fields, each by its number.
const varint = (value: number): number[] =>
  value < 128 ? [value] : [(value & 127) | 128, ...varint(value >>> 7)]
const integer = (field: number, value: number) => Buffer.from([field << 3, ...varint(value)])
function float(field: number, value: number) {
  const bytes = Buffer.alloc(5, (field << 3) | 5)
  bytes.writeFloatLE(value, 1)
  return bytes
}
const floats = (...values: number[]) => values.map((value, index) => float(index + 1, value))
function nested(field: number, ...parts: Uint8Array[]) {
  const body = Buffer.concat(parts)
  return Buffer.concat([Buffer.from([(field << 3) | 2, ...varint(body.length)]), body])
}
const string = (field: number, text: string) => nested(field, Buffer.from(text))

function frameOf({ size }: Image, { x, y, scale = 1, turn = 0, opacity = 1 }: Pose) {
  const cos = scale * Math.cos((turn * Math.PI) / 180)
  const sin = scale * Math.sin((turn * Math.PI) / 180)
  const corner = [x - ((cos - sin) * size) / 2, y - ((sin + cos) * size) / 2]
  const layout = nested(2, ...floats(0, 0, size, size))
  const transform = nested(3, ...floats(cos, sin, -sin, cos, ...corner))
  return nested(2, float(1, opacity), layout, transform)
}

const fps = 30

/** An animation of pictures that move, turn, grow and fade. Later sprites lie above earlier ones. */
export const svga =
  (
    { width, height, seconds }: Record<'width' | 'height' | 'seconds', number>,
    sprites: Sprite[],
  ): Recipe =>
  async () => {
    const count = Math.round(seconds * fps)
    const times = Array.from({ length: count }, (_, frame) => frame / (count - 1))
    const images = [...new Set(sprites.map(({ image }) => image))]
    const keyOf = (image: Image) => string(1, `image${images.indexOf(image)}`)
    const pictures = await Promise.all(
      images.map(({ size, parts }) => render(svg(size, size, parts), 'png', 1)),
    )
    return deflateSync(
      Buffer.concat([
        string(1, '2.0'),
        nested(2, ...floats(width, height), integer(3, fps), integer(4, count)),
        ...images.map((image, index) => nested(3, keyOf(image), nested(2, pictures[index]))),
        ...sprites.map(({ image, at }) =>
          nested(4, keyOf(image), ...times.map((time) => frameOf(image, at(time)))),
        ),
      ]),
    )
  }
