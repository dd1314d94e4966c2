import { execFile } from 'node:child_process'
import { promisify } from 'node:util'
import { isMainThread } from 'node:worker_threads'
import { renderAsync, Resvg, type ResvgRenderOptions } from '@resvg/resvg-js'
import { encode as encodeJpeg } from 'jpeg-js'
import { cached } from './cache'

export interface Pixels {
  data: Uint8Array
  width: number
  height: number
}

const jpegQuality = 88

/**
 * `renderAsync` draws in the few threads in which the whole process reads its files. A thread of the
 * studio has nothing else to do, and leaves them to the server.
 */
const paint = async (svg: string, options: ResvgRenderOptions) =>
  isMainThread ? renderAsync(svg, options) : new Resvg(svg, options).render()

/** Draws SVG text as the file that `ending` names. `zoom` is the number of pixels a unit. */
export async function render(svg: string, ending: string, zoom: number): Promise<Uint8Array> {
  const options = await optionsFor(svg, zoom)
  if (ending === 'png') {
    return cached([svg, options], async () => (await paint(svg, options)).asPng())
  }
  if (ending === 'jpg' || ending === 'jpeg') {
    return cached([svg, options, jpegQuality], async () => {
      const { pixels: data, width, height } = await paint(svg, options)
      return encodeJpeg({ data, width, height }, jpegQuality).data
    })
  }
  throw new Error(`a still picture can't become a .${ending} file`)
}

export async function pixels(svg: string, zoom: number): Promise<Pixels> {
  const image = await renderAsync(svg, await optionsFor(svg, zoom))
  return { data: image.pixels, width: image.width, height: image.height }
}

const optionsFor = async (svg: string, zoom: number): Promise<ResvgRenderOptions> => ({
  fitTo: { mode: 'zoom', value: zoom },
  font: svg.includes('<text') ? await chineseFont() : { loadSystemFonts: false },
})

let font: Promise<ResvgRenderOptions['font']> | undefined

/** Scanning all fonts of a system is slow; the two files that the texts need are not. */
function chineseFont() {
  return (font ??= (async () => {
    const find = (pattern: string) =>
      promisify(execFile)('fc-match', ['-f', '%{file}', pattern]).then(({ stdout }) => stdout)
    try {
      const fontFiles = await Promise.all(['Noto Sans CJK SC', 'Noto Sans CJK SC:bold'].map(find))
      return { loadSystemFonts: false, fontFiles, defaultFontFamily: 'Noto Sans CJK SC' }
    } catch {
      return { loadSystemFonts: true }
    }
  })())
}
