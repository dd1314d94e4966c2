import { readdirSync } from 'node:fs'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import { createServer as createSecureServer } from 'node:https'
import type { AddressInfo } from 'node:net'
import { getRequestListener } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono, type Context } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { answerTo, refuse, Refusal, type Incoming } from './answer'
import { isShown, liveClips, postedClips, smaller } from './clips'
import { takeMishap } from './control'
import { controlRoutes } from './controlRoutes'
import { site } from './h5'
import { isFromHere, machineOf } from './here'
import { serveInert, stillAskedFor } from './media'
import { inputOf } from './shapes/inputs'
import { malformedPart } from './shapes/shape'
import { serveSockets } from './sockets'
import { formIn, storeUpload, uploads } from './storage'
import { endlessStream } from './streams'
import { accountByToken } from './world/account/accounts'
import { phones, seeded, wholeWorld } from './world/state'

/** Loads every module of a folder here, and of the folders in it. */
async function load(folder: string) {
  const files = readdirSync(new URL(folder, import.meta.url), { recursive: true, encoding: 'utf8' })
  const names = files
    .filter((file) => /(?<!\.test)\.ts$/.test(file))
    .map((file) => file.slice(0, -3))
    .sort()
  const modules = names.map(
    async (name) => [name, await import(/* @vite-ignore */ `./${folder}${name}.ts`)] as const,
  )
  return Object.fromEntries(await Promise.all(modules)) as Record<string, Record<string, unknown>>
}

/** Says how each area of the backend answers. */
await load('api/')
await load('h5/')

/** All that the backend answers, also without a port. */
export const web = new Hono()

/** What the hand has planned for a call comes before its answer, or in place of it. */
const afterMishaps =
  (answer: (context: Context) => Promise<Response>) => async (context: Context) => {
    const mishap = takeMishap(context.req.method, context.req.path)
    if (mishap?.wait) await new Promise((resolve) => setTimeout(resolve, mishap.wait))
    // The header tells a journey that this is no crash.
    if (mishap?.status) return context.body(null, mishap.status as 500, { 'X-Mishap': 'planned' })
    if (mishap?.refuse) return context.json({ code: 400, msg: mishap.refuse })
    return answer(context)
  }

/** The map's web service draws a place; a deployment names another one in its settings. */
web.get('/qen-map/v3/staticmap', (context) => {
  const place = (context.req.query('location') ?? context.req.query('markers') ?? '')
    .replace(/\D/g, '')
    .slice(0, 40)
  return picture(context, `world/maps/at-${place}.png`)
})

web.all(
  '/:service{(qen|sorvek)-[a-z-]+}/*',
  bodyLimit({ maxSize: 1024 * 1024 }),
  afterMishaps(answerCall),
)

/** No body counts as one without fields; what isn't JSON stays text, which no endpoint takes. */
async function bodyOf({ req }: Context): Promise<unknown> {
  const text = await req.text()
  return text ? req.json().catch(() => text) : {}
}

/** The answers to the latest changes of each who asked for some, by the keys of their calls. */
const changes = seeded(() => new Map<string, Map<string, Promise<unknown>>>())
const longestKey = 100
/** Whoever makes up keys pushes out only their own changes. */
const mostChanges = 1000

/**
 * A change whose answer was lost is asked for again under its key, maybe a night later and in other
 * words: it is made once, and all get the first answer. What was refused has changed nothing, and is
 * looked at anew.
 */
function changeOnce(context: Context, asker: string, key: string, change: () => unknown) {
  const known = changes().get(asker) ?? new Map<string, Promise<unknown>>()
  changes().set(asker, known)
  const earlier = known.get(key)
  if (earlier) {
    context.header('Idempotency-Replayed', 'true')
    return earlier
  }
  const answer = (async () => change())()
  known.set(key, answer)
  answer.catch(() => known.delete(key))
  if (known.size > mostChanges) known.delete([...known.keys()][0])
  return answer
}

let isLongLived = false

async function answerCall(context: Context) {
  context.header('X-Clock-Ahead', String(phones.ahead))
  const { method, path } = context.req
  const found = answerTo(method, path)
  if (!found) {
    console.error(`The sandbox has no answer to ${method} ${path}`)
    return context.json({ code: 404, msg: '该功能暂未开放', success: false }, 404)
  }
  const token = context.req.header('bv-Auth')?.replace(/^bearer ?/, '') ?? ''
  const user = accountByToken(token)
  if (!user && !found.open)
    return context.json({ code: 401, msg: '登录已过期', success: false }, 401)
  if (user?.status === 0 && !found.open && !found.evenBanned)
    return context.json({ code: 400, msg: '该账号已被封禁，请联系客服', success: false })
  // Seeds count their days back from now: a part first opened tomorrow would be a day off the rest.
  if (user && isLongLived) wholeWorld()

  const call = {
    query: context.req.query(),
    body: method === 'POST' ? await bodyOf(context) : undefined,
    user,
    token,
    isFromHere: isFromHere(context),
    machine: machineOf(context),
    header: (name: string) => context.req.header(name),
  } as Incoming<never, never>
  // Refused here, an answer can rely on its types: whatever it throws is a mistake of its own.
  const malformed = malformedPart(inputOf(method, path), call)
  if (malformed) {
    console.error(`${method} ${path}: ${malformed} is not what the endpoint declares`)
    return context.json({ code: 400, msg: '请求参数有误', success: false, malformed }, 400)
  }
  try {
    const key = call.header('Idempotency-Key')
    const asker = user?.id ?? machineOf(context)
    if (key && key.length > longestKey) refuse('请求有误，请重试')
    const handle = () => found.handle(call)
    // A stranger's address has the proof of who they are: a key alone signs nobody in.
    const place = user ? path : context.req.url
    const data = await (key && found.writes
      ? changeOnce(context, asker, `${method} ${place} ${key}`, handle)
      : handle())
    if (data instanceof Response) return data
    return context.json(found.bare ? data : { code: 200, msg: '操作成功', success: true, data })
  } catch (refusal) {
    if (!(refusal instanceof Refusal)) throw refusal
    return context.json({ code: refusal.code, msg: refusal.message })
  }
}

/** One transparent point. */
const sketch = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==',
  'base64',
)
let areSketched = false

async function drawn(path: string) {
  if (!isShown(path)) return undefined
  if (areSketched) {
    const { draw, isKnown } = await import('../artwork/index')
    // What sounds or moves stays real; a clip is only drawn smaller.
    if (!/\.(mp3|mp4|json|svga)$/.test(path))
      return isKnown(path) ? { body: sketch, type: 'image/png' } : undefined
    // Light, or drawn before the journeys, and a painter takes seconds to start.
    if (path.endsWith('.json') || [...postedClips(), ...liveClips()].includes(path))
      return draw(smaller(path))
  }
  const { order } = await import('../artwork/studio')
  return order(areSketched ? smaller(path) : path)
}

/** How many drawings each machine waits for. */
const awaited = new Map<string, number>()
/** A browser asks for six at once. More would only hold up everybody else's. */
const mostAwaited = 50

async function picture(context: Context, path: string) {
  const machine = machineOf(context)
  const others = awaited.get(machine) ?? 0
  if (others >= mostAwaited) return context.body(null, 429)
  awaited.set(machine, others + 1)
  try {
    return await drawnPicture(context, path)
  } finally {
    awaited.set(machine, awaited.get(machine)! - 1)
  }
}

async function drawnPicture(context: Context, path: string) {
  const moment = stillAskedFor(context.req.query())
  const isStill = moment !== undefined
  const file = await drawn(isStill ? path.replace(/\.mp4$/, `@${moment}.jpg`) : path)
  if (!file) return context.notFound()
  const body = file.body as Uint8Array<ArrayBuffer>
  const reply = /^(audio|video)\//.test(file.type)
    ? serveInert(path, { body, type: file.type }, context.req.header('range'))
    : context.body(body, 200, { 'Content-Type': file.type })
  reply.headers.set('Cache-Control', 'max-age=3600')
  return reply
}

web.get(
  '/files/streams/:name{[\\w-]+\\.flv}',
  afterMishaps(async (context) => {
    const { signal } = context.req.raw
    const clip = await drawn(`world/clips/${context.req.param('name')!.replace(/flv$/, 'mp4')}`)
    if (!clip) return context.notFound()
    const { frameRate } = await import('../artwork/clips/film')
    const headers = { 'Content-Type': 'video/x-flv', 'Cache-Control': 'no-store' }
    return context.body(endlessStream(clip.body, frameRate, signal), 200, headers)
  }),
)
web.get('/files/:path{.+}', (context) => picture(context, context.req.param('path')))
web.get('/static/:path{.+}', (context) => picture(context, `static/${context.req.param('path')}`))

web.post(
  '/storage',
  afterMishaps(async (context) => {
    const form = await formIn(context.req.raw)
    return context.body(null, form ? await storeUpload(form) : 403)
  }),
)
web.get('/storage/:key{.+}', (context) => {
  const key = context.req.param('key')
  const file = uploads().get(key)
  if (!file) return context.notFound()
  // Nothing here can look into a video: a drawn place stands for its frames.
  if (stillAskedFor(context.req.query()) !== undefined)
    return picture(context, `world/stages/${key.replace(/\W/g, '-')}.jpg`)
  return serveInert(key, file, context.req.header('range'))
})

web.on(
  ['GET', 'POST'],
  '/h5/*',
  afterMishaps(async ({ req }) => {
    // Some of the app's addresses have a "/" too many.
    const path = req.path.slice('/h5'.length).replace(/\/{2,}/g, '/')
    return site.request(path + new URL(req.url).search, { method: req.method })
  }),
)

web.route('/sandbox/control', controlRoutes(await load('control/')))

export interface Sandbox {
  url: string
  close: () => Promise<void>
}

/** The site of shared workouts: its page, its pictures, and its one way to the backend. */
const throughGateway = (address: string) =>
  address
    .replace(/^\/h5\/sport\/?(?=\?|$)/, '/hybrid/html/shareView.html')
    .replace(/^\/h5\/sport\/img\//, '/files/sport-site/img/')
    .replace(/^\/api(?=\/qen-motion\/api\/sport-record\/detailData\?)/, '')

type Fallback = (request: IncomingMessage, response: ServerResponse) => void

/**
 * Starts backend and app on one port. The app comes from a folder that holds the built one, or
 * from whatever `app` makes of the server.
 */
export async function startSandbox({
  port = 0,
  host = '127.0.0.1',
  sketches = false,
  longLived = false,
  certificate,
  app,
}: {
  port?: number
  host?: string
  /** For tests: pictures exist, but nobody waits until they are drawn. */
  sketches?: boolean
  /** It may run for days, so its world is seeded at once. A test's seeds only what it touches. */
  longLived?: boolean
  /** With one, it speaks HTTPS. */
  certificate?: { key: string; cert: string }
  app: string | ((server: Server) => Promise<Fallback>)
}): Promise<Sandbox> {
  areSketched = sketches
  isLongLived = longLived
  // On a busy machine that takes seconds, in which pictures would hold up the app's code.
  if (sketches) await import('../artwork/index')
  if (typeof app === 'string') {
    // A built file's name changes with its content, so the app's next start needn't ask again.
    // Of the others, such as the document, it asks each time whether they have changed.
    web.get('*', async (context, next) => {
      await next()
      if (!context.res.ok) return
      const isBuilt = context.req.path.startsWith('/assets/')
      context.header('Cache-Control', isBuilt ? 'max-age=31536000, immutable' : 'no-cache')
    })
    web.get('*', serveStatic({ root: app }))
  }
  const backend = getRequestListener(web.fetch, { overrideGlobalObjects: false })
  const server: Server = certificate ? createSecureServer(certificate) : createServer()
  server.on('request', (request, response) => {
    // Two clicks on a hidden frame would be enough to start the world afresh.
    response.setHeader('Content-Security-Policy', "frame-ancestors 'self'")
    request.url = throughGateway(request.url ?? '')
    const isBackend = /^\/(qen-|sorvek-ai|files\/|static\/|storage|sandbox\/|h5\/)/.test(
      request.url ?? '',
    )
    if (isBackend || !fallback) void backend(request, response)
    else fallback(request, response)
  })
  const fallback = typeof app === 'string' ? undefined : await app(server)
  const closeSockets = serveSockets(server)
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, host, resolve)
  })
  return {
    url: `${certificate ? 'https' : 'http'}://localhost:${(server.address() as AddressInfo).port}`,
    close: () => {
      closeSockets()
      server.closeAllConnections()
      return new Promise((resolve) => server.close(() => resolve()))
    },
  }
}
