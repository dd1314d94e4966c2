import { createRequire } from 'node:module'
import { cached } from './cache'
import type { Recipe } from './kinds'
import { svg, type Part } from './parts'
import { pixels, type Pixels } from './render'

type Palette = number[][]

/** The package has no types, and its default export differs between loaders. */
interface Gifenc {
  GIFEncoder(): {
    writeFrame(index: Uint8Array, width: number, height: number, options: FrameOptions): void
    finish(): void
    bytes(): Uint8Array
  }
  quantize(rgba: Uint8Array, colors: number): Palette
  applyPalette(rgba: Uint8Array, palette: Palette): Uint8Array
}

interface FrameOptions {
  palette?: Palette
  delay?: number
  transparent?: boolean
  transparentIndex?: number
  dispose?: number
}

const load = createRequire(import.meta.url)

interface GifStyle {
  width: number
  height: number
  frames: number
  /** How long one round takes, in milliseconds. */
  duration: number
}

/** An endless animation: `frame` composes the picture at `time`, which runs from 0 to 1. */
export const gif =
  (style: GifStyle, frame: (time: number) => Part[]): Recipe =>
  async () => {
    const { width, height, frames, duration } = style
    const stills: { svg: string; delay: number }[] = []
    for (let i = 0; i < frames; i++) {
      const next = svg(width, height, frame(i / frames))
      const last = stills.at(-1)
      if (last?.svg === next) last.delay += duration / frames
      else stills.push({ svg: next, delay: duration / frames })
    }
    return cached(stills, async () => {
      const images = await Promise.all(stills.map((still) => pixels(still.svg, 2)))
      return encode(
        images,
        stills.map((still) => still.delay),
      )
    })
  }

function encode(images: Pixels[], delays: number[]): Uint8Array {
  const { GIFEncoder, quantize, applyPalette } = load('gifenc') as Gifenc
  const solid = images.map(onWhite)
  // One palette for all frames, or the colours would flicker.
  const palette = quantize(Buffer.concat(solid), 255)
  const clear = palette.length
  const encoder = GIFEncoder()
  images.forEach(({ data, width, height }, i) => {
    const index = applyPalette(solid[i]!, palette)
    for (let pixel = 0; pixel < index.length; pixel++) {
      if (data[pixel * 4 + 3]! < 128) index[pixel] = clear
    }
    encoder.writeFrame(index, width, height, {
      palette: i ? undefined : [...palette, [255, 255, 255]],
      delay: delays[i],
      transparent: true,
      transparentIndex: clear,
      dispose: 2,
    })
  })
  encoder.finish()
  return encoder.bytes()
}

/** A GIF's pixel is clear or solid: soft edges are mixed with white, the ground of most pages. */
function onWhite({ data }: Pixels): Uint8Array {
  const solid = new Uint8Array(data.length)
  for (let i = 0; i < data.length; i += 4) {
    const white = 255 - data[i + 3]!
    for (let c = 0; c < 3; c++) solid[i + c] = Math.min(255, data[i + c]! + white)
    solid[i + 3] = 255
  }
  return solid
}
