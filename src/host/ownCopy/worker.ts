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
  /** Of the app's frame. Their addresses stay when they change. */
  pictures: string[]
}
const { name, pictures } = __VERSION__

const listPath = '/app-files.json'

const addressOf = (path: string) => new URL(path, location.origin).href
const pictureAddresses = new Set(pictures.map(addressOf))
const isStart = ({ origin, pathname }: URL) =>
  origin === location.origin && (pathname === '/' || pathname === '/index.html')

const openCache = () => caches.open('app')
/** The worker of a new version stores while this one serves: neither may take away the other's. */
const alone = (work: () => Promise<void>) => navigator.locks.request('app', work)

/** A line that is dead or was cut. */
const isNetwork = (error: unknown) => error instanceof TypeError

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

/** The app also starts without it. */
async function storePicture(path: string) {
  try {
    await (await openCache()).add(path)
  } catch (error) {
    if (!isNetwork(error)) throw error
  }
}

/** What a visit that was cut short has stored already stays. */
async function store() {
  const cache = await openCache()
  const list = await ask(listPath, 'no-cache')
  const { version, files, packs } = (await list.clone().json()) as AppFiles
  if (version !== name) throw new Error('Another version is being deployed')

  const stored = new Set((await cache.keys()).map(({ url }) => url))
  const isMissing = (file: string) => !stored.has(addressOf(file))
  for (const [pack, packed] of Object.entries(packs)) {
    if (!packed.some(isMissing)) continue
    const texts = (await (await ask(pack)).json()) as Record<string, string>
    await Promise.all(packed.map((file) => cache.put(file, textFile(file, texts[file]))))
  }
  const packed = new Set(Object.values(packs).flat())
  for (const file of files.filter((path) => !packed.has(path) && isMissing(path)))
    await cache.put(file, await ask(file))
  await Promise.all(pictures.map(storePicture))

  // Last: whoever finds the document finds all that it starts.
  const start = await ask('/', 'no-cache')
  const html = await start.clone().text()
  if (html.match(/\/assets\/[\w.-]+/g)?.some((file) => !files.includes(file)))
    throw new Error('Another version is being deployed')
  await cache.put(listPath, list)
  await cache.put('/', start)
  await worker.skipWaiting()
}

/** Once nobody runs an older version, its files go. */
async function tidyUp(script: string) {
  const cache = await openCache()
  const { files } = (await (await cache.match(listPath))!.json()) as AppFiles
  const apps = (await worker.clients.matchAll()).filter(({ url }) => isStart(new URL(url)))
  if (apps.length > 1 || !files.includes(script)) return
  const current = new Set([...files, ...pictures, listPath, '/'].map(addressOf))
  const old = (await cache.keys()).filter(({ url }) => !current.has(url))
  await Promise.all(old.map((request) => cache.delete(request)))
}

const fromPhone = async (request: Request, key: Request | string = request) =>
  (await (await openCache()).match(key, { ignoreVary: true })) ?? fetch(request)

worker.addEventListener('install', (event) => {
  event.waitUntil(alone(store))
  // Where the browser can, it looks into the cache by itself, and wakes no worker for the rest.
  const stored = ['/assets/*', ...pictures].map((urlPattern) => ({ urlPattern }))
  const rules = [
    { condition: { or: stored }, source: { cacheName: 'app' } },
    { condition: { requestMode: 'navigate' }, source: 'fetch-event' },
    { condition: { urlPattern: '*://*/*' }, source: 'network' },
  ]
  if (event.addRoutes) event.waitUntil(event.addRoutes(rules))
})
worker.addEventListener('activate', (event) => event.waitUntil(worker.clients.claim()))
worker.addEventListener('message', (event) => event.waitUntil(alone(() => tidyUp(event.data))))
worker.addEventListener('fetch', (event) => {
  const { request } = event
  const url = new URL(request.url)
  if (request.method !== 'GET') return
  // All else, such as the backend and the documents beside the app, goes its usual way.
  if (request.mode === 'navigate') {
    if (isStart(url)) event.respondWith(fromPhone(request, '/'))
  } else if (url.href.startsWith(addressOf('/assets/')) || pictureAddresses.has(url.href)) {
    event.respondWith(fromPhone(request))
  }
})
