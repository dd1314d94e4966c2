import type { AppFiles } from './appFiles'

/**
 * Keeps the whole app on the phone, and starts it from there. Each build has a worker of its own,
 * so a new version arrives as soon as the browser looks for a new worker.
 *
 * A built file's name changes with its content. So the files of several versions lie side by side,
 * and an app that runs on while a new version arrives still finds its own.
 */
interface AppWorker {
  addEventListener: (
    name: 'install' | 'activate' | 'message' | 'fetch',
    listener: (event: WorkerEvent) => void,
  ) => void
  skipWaiting: () => Promise<void>
  clients: {
    claim: () => Promise<void>
    matchAll: () => Promise<{ url: string }[]>
  }
}
interface WorkerEvent {
  addRoutes?: (rules: { condition: object; source: string | object }[]) => Promise<void>
  waitUntil: (work: Promise<unknown>) => void
  /** Of a message: the script with which the app that sent it has started. */
  data: string
  request: Request
  respondWith: (reply: Promise<Response>) => void
}
const worker = self as unknown as AppWorker

/** Written in by the build. */
declare const __VERSION__: {
  name: string
  /** Where static pictures lie. Their addresses stay when they change. */
  pictureFolders: string[]
  /** What the tabs and empty states show. */
  firstPictures: string[]
}
const { name, pictureFolders, firstPictures } = __VERSION__

const listPath = '/app-files.json'

const addressOf = (path: string) => new URL(path, location.origin).href
const isPicture = ({ url, destination }: Request) =>
  destination === 'image' && pictureFolders.some((folder) => url.startsWith(addressOf(folder)))
const isStart = ({ origin, pathname }: URL) =>
  origin === location.origin && (pathname === '/' || pathname === '/index.html')

/** The app lies in `app`, whatever was drawn for it in `pictures`. */
type Shelf = 'app' | 'pictures'
/** Those shown last stay. */
const mostPictures = 400

const addressesIn = async (shelf: Shelf) =>
  (await (await caches.open(shelf)).keys()).map(({ url }) => url)
async function missingIn(shelf: Shelf, paths: string[]) {
  const stored = new Set(await addressesIn(shelf))
  return paths.filter((path) => !stored.has(addressOf(path)))
}
const findIn = (shelf: Shelf, path: string) =>
  attempt(caches.match(path, { cacheName: shelf, ignoreVary: true }))
async function removeFrom(shelf: Shelf, addresses: string[]) {
  const cache = await caches.open(shelf)
  await Promise.all(addresses.map((address) => cache.delete(address)))
}
/** The worker of a new version stores while this one serves: neither may take away the other's. */
const alone = (work: () => Promise<void>) => navigator.locks.request('app', work)

/** A line that is dead or was cut. */
const isNetwork = (error: unknown) => error instanceof TypeError
/** A phone that is full. Browsers have several names for it. */
const isStorage = (error: unknown) => error instanceof DOMException

/** For what the app can do without. */
async function attempt<Result>(work: Promise<Result>) {
  try {
    return await work
  } catch (error) {
    if (!isNetwork(error) && !isStorage(error)) throw error
    return undefined
  }
}

/** Asks until all of the answer has come. */
async function ask(path: string, cache?: RequestCache): Promise<Response> {
  try {
    const reply = await fetch(path, { cache })
    const body = await reply.blob()
    const headers = new Headers(reply.headers)
    headers.delete('Vary')
    // Made anew, since a browser takes no redirected reply for a document.
    if (reply.ok) return new Response(body, { headers })
    if (reply.status < 500) throw new Error(`${path}: ${reply.status}`)
  } catch (error) {
    if (!isNetwork(error)) throw error
  }
  await new Promise((resolve) => setTimeout(resolve, 3000))
  return ask(path, cache)
}

function textFile(path: string, text: string) {
  const type = path.endsWith('.css') ? 'text/css' : 'text/javascript'
  return new Response(text, { headers: { 'Content-Type': `${type}; charset=utf-8` } })
}

async function keepOnly(files: string[]) {
  const current = new Set([...files, listPath, '/'].map(addressOf))
  const others = (await addressesIn('app')).filter((address) => !current.has(address))
  await removeFrom('app', others)
}

/** What a visit that was cut short has stored already stays. */
async function storeAll() {
  const cache = await caches.open('app')
  const list = await ask(listPath, 'no-cache')
  const { version, files, packs } = (await list.clone().json()) as AppFiles
  if (version !== name) throw new Error('Another version is being deployed')
  // Nobody starts from what else lies here, and there may be no room beside it.
  if (!(await findIn('app', '/'))) await keepOnly(files)

  const missing = new Set(await missingIn('app', files))
  for (const [pack, packed] of Object.entries(packs)) {
    if (!packed.some((file) => missing.has(file))) continue
    const texts = (await (await ask(pack)).json()) as Record<string, string>
    await Promise.all(packed.map((file) => cache.put(file, textFile(file, texts[file]))))
    packed.forEach((file) => missing.delete(file))
  }
  for (const file of missing) await cache.put(file, await ask(file))

  // Last: whoever finds the document finds all that it starts.
  const start = await ask('/', 'no-cache')
  const html = await start.clone().text()
  if (html.match(/\/assets\/[\w.-]+/g)?.some((file) => !files.includes(file)))
    throw new Error('Another version is being deployed')
  await cache.put(listPath, list)
  await cache.put('/', start)
}

/** Where there is no room for it, the next start comes from the network. */
async function store() {
  const before = await addressesIn('app')
  try {
    await storeAll()
  } catch (error) {
    if (isStorage(error)) {
      const half = (await addressesIn('app')).filter((address) => !before.includes(address))
      await removeFrom('app', ['/', ...half])
    }
    throw error
  }
}

async function renewPicture(path: string) {
  const reply = await fetch(path, { cache: 'no-cache' })
  if (reply.ok) await (await caches.open('pictures')).put(path, reply.clone())
  return reply
}

async function install() {
  await store()
  const pictures = await missingIn('pictures', firstPictures)
  await Promise.all(pictures.map((picture) => attempt(renewPicture(picture))))
  await worker.skipWaiting()
}

/** The app has started, with this script. */
async function tidyUp(script: string) {
  await removeFrom('pictures', (await addressesIn('pictures')).slice(0, -mostPictures))
  const list = await findIn('app', listPath)
  const { files }: Pick<AppFiles, 'files'> = list ? await list.json() : { files: [] }
  // The browser may have lost some.
  if ((await missingIn('app', ['/', listPath, ...files])).length) await store()
  const apps = (await worker.clients.matchAll()).filter(({ url }) => isStart(new URL(url)))
  if (apps.length === 1 && files.includes(script)) await keepOnly(files)
}

worker.addEventListener('install', (event) => {
  event.waitUntil(alone(install))
  // Where the browser can, it looks into the cache by itself, and wakes no worker for the rest.
  const images = pictureFolders.map((folder) => ({
    urlPattern: `${folder}*`,
    requestDestination: 'image',
  }))
  const rules = [
    { condition: { urlPattern: '/assets/*' }, source: { cacheName: 'app' } },
    { condition: { or: [{ requestMode: 'navigate' }, ...images] }, source: 'fetch-event' },
    { condition: { urlPattern: '*://*/*' }, source: 'network' },
  ]
  if (event.addRoutes) event.waitUntil(event.addRoutes(rules))
})
worker.addEventListener('activate', (event) => event.waitUntil(worker.clients.claim()))
worker.addEventListener('message', (event) => event.waitUntil(alone(() => tidyUp(event.data))))
worker.addEventListener('fetch', (event) => {
  const { request } = event
  const { method, mode, url } = request
  const answer = (shelf: Shelf, path: string, renewed?: Promise<Response | undefined>) =>
    event.respondWith(
      findIn(shelf, path).then(async (found) => found ?? (await renewed) ?? fetch(request)),
    )
  if (method !== 'GET') return
  // All else, such as the backend and the documents beside the app, goes its usual way.
  if (mode === 'navigate') {
    if (isStart(new URL(url))) answer('app', '/')
  } else if (url.startsWith(addressOf('/assets/'))) {
    answer('app', url)
  } else if (isPicture(request)) {
    // Drawn anew under its old name, it is what the next start shows.
    const renewed = attempt(renewPicture(url))
    event.waitUntil(renewed)
    answer('pictures', url, renewed)
  }
})
