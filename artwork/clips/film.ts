import { createRequire } from 'node:module'
import { cached } from '../cache'
import type { Recipe } from '../kinds'
import { svg, type Part } from '../parts'
import { pixels } from '../render'
import { listKeyFrames } from './mp4'

const load = createRequire(import.meta.url)

export const frameRate = 24
const quality = { quantizationParameter: 26, speed: 10, groupOfPictures: frameRate * 2 }

interface FilmStyle {
  width: number
  height: number
  seconds: number
  /** Pixels a unit. */
  zoom?: number
}

/** A silent H.264 video: `frame` composes the picture at `time`, which runs from 0 to 1. */
export const film =
  ({ width, height, seconds, zoom = 1 }: FilmStyle, frame: (time: number) => Part[]): Recipe =>
  async () => {
    const count = Math.round(seconds * frameRate)
    const frames = Array.from({ length: count }, (_, i) => svg(width, height, frame(i / count)))
    const clip = await cached([frames, zoom, quality], async () => {
      const { createH264MP4Encoder } = load('h264-mp4-encoder') as typeof import('h264-mp4-encoder')
      const encoder = await createH264MP4Encoder()
      // Clips that are made at the same time share the encoder's files.
      const outputFilename = `${crypto.randomUUID()}.mp4`
      // The format takes only an even number of rows.
      const size = { width: width * zoom, height: Math.floor((height * zoom) / 2) * 2 }
      Object.assign(encoder, { ...quality, ...size, frameRate, outputFilename })
      encoder.initialize()
      try {
        // The next frame is drawn while this one is encoded.
        let next = pixels(frames[0], zoom)
        for (let i = 1; i <= count; i++) {
          const { data } = await next
          if (i < count) next = pixels(frames[i], zoom)
          encoder.addFrameRgba(data.subarray(0, size.width * size.height * 4))
        }
        encoder.finalize()
        return encoder.FS.readFile(outputFilename)
      } finally {
        encoder.FS.unlink(outputFilename)
        encoder.delete()
      }
    })
    return listKeyFrames(clip)
  }
