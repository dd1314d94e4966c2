import { failAs, Failure, ignoreFailure } from './failure'
import { keepFile } from './files'

const timeLimit = 15_000
/** A picture that is still missing then is left out, so that there is a poster. */
const pictureLimit = 8000

/** One clear pixel, in the place of a picture that can't be had. */
const nothing = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'

const dataUrlOf = (content: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(content)
  }).catch(failAs('unavailable'))

/** Pictures lie on anybody's servers: the request carries nothing of the login. */
async function fetchPicture(address: string) {
  const signal = AbortSignal.timeout(pictureLimit)
  const reply = await fetch(address, { credentials: 'omit', signal }).catch(failAs('noAnswer'))
  if (!reply.ok) throw new Failure('noAnswer', `${reply.status} ${address}`)
  return dataUrlOf(await reply.blob().catch(failAs('noAnswer')))
}

/** By address, for the app's life. One that failed is asked for again by the next poster. */
const inlined = new Map<string, string>()

async function inlinePicture(address: string) {
  const picture = inlined.get(address) ?? (await fetchPicture(address).catch(ignoreFailure))
  if (picture) inlined.set(address, picture)
  return picture ?? nothing
}

/** Fetches the renderer ahead of the first tap. */
export const prepareForShot = () => import('modern-screenshot').catch(ignoreFailure)

/**
 * Copying styles takes most of the time. These show in no still picture, or repeat others:
 * variables are resolved by now, and logical sides have their physical twins.
 */
const needless =
  /^(--|anchor|animation|app-|caret|contain|corner|cursor|font-(synthesis|palette)|interest|math|offset|overscroll|pointer|position-|ruby|scroll|shape|speak|timeline|touch|transition|user|view)|(^|-)(block|inline)(-|$)/

async function draw(node: HTMLElement, pixels?: number) {
  // The copy keeps the measures of the node, so they must be those of its own fonts.
  const [renderer] = await Promise.all([prepareForShot(), document.fonts.ready])
  if (!renderer) throw new Failure('noAnswer', 'render:fail no renderer')
  // Unlike its rectangle on the screen, a node's style knows nothing of transforms around it.
  const style = getComputedStyle(node)
  const [width, height] = [parseFloat(style.width), parseFloat(style.height)]
  if (!width || !height) throw new Failure('unavailable', 'render:fail nothing to draw')
  const context = await renderer.createContext(node, {
    width,
    height,
    // A hair more, since the canvas rounds its size down.
    scale: (pixels ? pixels / width : 2) + 0.0002,
    style: { position: 'relative', inset: 'auto', transform: 'none' },
    includeStyleProperties: [...style].filter((name) => !needless.test(name)),
    fetchFn: inlinePicture,
    autoDestruct: true,
    // Every text names the emoji's font, which outweighs all else in the picture.
    onCloneNode() {
      if (!/\p{Extended_Pictographic}/u.test(node.textContent)) context.fontFamilies.delete('emoji')
    },
  })
  const picture = await renderer.domToBlob(context).catch(failAs('unavailable'))
  return keepFile(picture, '.png')
}

/**
 * Draws a node of the page, which may stand off the screen, with its pictures and fonts. Answers
 * the path of a PNG file: twice the node's size, or `width` pixels wide. Rejects after 15 s.
 */
export function renderToPng(node: HTMLElement, { width }: { width?: number } = {}) {
  let timer: ReturnType<typeof setTimeout>
  const tooLate = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Failure('unavailable', 'render:fail timeout')), timeLimit)
  })
  return Promise.race([draw(node, width), tooLate]).finally(() => clearTimeout(timer))
}
