import { createHmac } from 'node:crypto'
import { once } from 'node:events'
import { request } from 'node:http'
import { connect } from 'node:net'
import { afterAll, beforeEach, expect, it, vi } from 'vitest'
import { WebSocket } from 'ws'
import { token, userInfoByAuth, type LoginReply } from '../src/api/account'
import type { UploadCredential } from '../src/api/common'
import { feedbackSave } from '../src/api/mine'
import type { ApiEnvelope } from '../src/api/model'
import { backendSocket } from '../src/api/track'
import { chatKind, messageKind } from '../src/host/im/message'
import { areas } from '../src/host/frame/areas'
import type { Offers } from '../src/host/frame/control'
import { advance, reset } from './control'
import { ban, unban } from './control/account/bans'
import { write } from './control/messages/chat'
import { startSandbox, web } from './server'
import { issueCredential, keepFile, mostInFile, uploads } from './storage'
import { demoUser, register, signIn, userWith } from './world/account/accounts'
import { lastCodeOf, sendCode } from './world/account/smsCodes'
import { coaches } from './world/booking/coaches'
import { send } from './world/messages/chat'
import { chatTokens } from './world/messages/chatTokens'
import { feedbackFrom, feedbackTypes } from './world/mine/feedback'
import { balanceEntriesOf } from './world/wallet/balance'

const sandbox = await startSandbox({
  longLived: true,
  app: async () => (_, response) => response.end('the app'),
})
const { port, host } = new URL(sandbox.url)
afterAll(sandbox.close)
beforeEach(reset)

it.each([
  ['an address that is none', '//', []],
  ['an unmasked frame', '/im/messages', [0x81, 0x02, 0x7b, 0x7d]],
])('outlives a socket with %s', async (_, path, frame) => {
  const socket = connect(Number(port), '127.0.0.1')
  const greeting = [
    `GET ${path} HTTP/1.1`,
    `Host: ${host}`,
    'Connection: Upgrade',
    'Upgrade: websocket',
    'Sec-WebSocket-Version: 13',
    `Sec-WebSocket-Key: ${Buffer.alloc(16).toString('base64')}`,
  ]
  socket.write(`${greeting.join('\r\n')}\r\n\r\n`)
  socket.once('data', () => socket.write(Buffer.from(frame)))
  await once(socket, 'close')
  expect(await (await fetch(sandbox.url)).text()).toBe('the app')
})

it('has the same past in an area that is first opened a day later', async () => {
  const days = () => balanceEntriesOf(userWith().id).map(({ at }) => new Date(at).getDate())
  const atOnce = days()
  reset()
  await web.request(userInfoByAuth.path, { headers: { 'bv-Auth': signIn(userWith()) } })
  advance(86_400_000)
  expect(days()).toEqual(atOnce)
}, 30_000)

it('makes a change once under its key, whatever later calls say, unless it was refused', async () => {
  const login = signIn(userWith())
  const read = async () => {
    const headers = { 'bv-Auth': `bearer ${login}`, 'Idempotency-Key': '0' }
    const reply = await web.request(userInfoByAuth.path, { headers })
    return ((await reply.json()) as ApiEnvelope<{ name: string }>).data!.name
  }
  // What only reads is answered anew.
  await read()
  userWith().name = '小满'
  expect(await read()).toBe('小满')
  const ask = async (key: string, content: string) => {
    const headers = { 'bv-Auth': `bearer ${login}`, 'Idempotency-Key': key }
    const body = JSON.stringify({ port: 1, type: feedbackTypes[0].id, content, imgs: '' })
    const reply = await web.request(feedbackSave.path, { method: 'POST', headers, body })
    return ((await reply.json()) as ApiEnvelope).code
  }
  const tooMuch = '闪'.repeat(301)
  const codes = [await ask('1', tooMuch), await ask('1', '闪退'), await ask('1', '卡顿')]
  expect([...codes, await ask('1'.repeat(101), '闪退')]).toEqual([400, 200, 200, 400])
  const sent = feedbackFrom(demoUser.id).map(({ content }) => content)
  expect(sent.filter((content) => /闪退|卡顿/.test(content))).toEqual(['闪退'])
})

it('repeats a sign-in for who knows its code, and for nobody who knows its key', async () => {
  const { phone } = demoUser
  const id = sendCode(phone, 'login')
  const typed = { grant_type: 'sms', platform: 'app', code: 'all', scope: 'all', port_name: '' }
  const sent = { ...typed, phone, id, value: lastCodeOf(phone)! }
  const loginOf = async (peer: string, query: typeof sent) => {
    const incoming = { socket: { remoteAddress: peer } }
    const request = { method: 'POST', headers: { 'Idempotency-Key': '1' } }
    const address = `${token.path}?${new URLSearchParams(query)}`
    const reply = await web.request(address, request, { incoming })
    return ((await reply.json()) as Partial<LoginReply>).access_token
  }
  const login = await loginOf('192.168.1.20', sent)
  expect(login).toBeTruthy()
  expect(await loginOf('192.168.1.20', sent)).toBe(login)
  expect(await loginOf('192.168.1.20', { ...sent, value: '' })).toBeUndefined()
  expect(await loginOf('192.168.1.21', sent)).toBeUndefined()
})

const carrierLogin = { grant_type: 'verify', platform: 'app', code: 'aliyun', scope: 'all' }

/** Announces more than it sends. Answers the status that comes before the rest has. */
const statusForMuch = (path: string, type: string, megabytes: number, start: string) =>
  new Promise((resolve) => {
    const headers = { 'content-type': type, 'content-length': megabytes * 1024 * 1024 }
    const sender = request({ host: '127.0.0.1', port, path, method: 'POST', headers }, (reply) => {
      resolve(reply.statusCode)
      sender.destroy()
    })
    sender.on('error', () => undefined).write(start)
  })

const formWith = (credential: string) =>
  `--x\r\nContent-Disposition: form-data; name="AccessKeyID"\r\n\r\n${credential}\r\n--x\r\n`

it.each([
  [
    'a long list without a login',
    '/qen-resource/sms/endpoint/send-validate',
    'application/json',
    '[',
    413,
  ],
  [
    'a file without a credential',
    '/storage',
    'multipart/form-data; boundary=x',
    formWith('none'),
    403,
  ],
])('reads no further than it must: %s', async (_, path, type, start, status) => {
  expect(await statusForMuch(path, type, 300, start)).toBe(status)
  expect(await (await fetch(sandbox.url)).text()).toBe('the app')
})

it('lets no other site frame its pages', async () => {
  const { headers } = await fetch(`${sandbox.url}/device.html`)
  expect(headers.get('content-security-policy')).toBe("frame-ancestors 'self'")
})

it('opens no socket for a page of another site', async () => {
  async function open(origin: string) {
    const address = `${sandbox.url.replace('http', 'ws')}/${backendSocket}`
    const socket = new WebSocket(address, { origin })
    await once(socket, 'open')
    socket.terminate()
  }
  await open(sandbox.url)
  await expect(open('https://example.com')).rejects.toThrow()
})

it.each([
  // Who hasn't said who it is may send no file either.
  ['/im/messages', 1006],
  [`/${backendSocket}`, 1009],
])('hangs up on a socket at %s that sends too much', async (path, code) => {
  const socket = new WebSocket(sandbox.url.replace('http', 'ws') + path)
  await once(socket, 'open')
  socket.on('error', () => undefined).send(JSON.stringify({ text: 'x'.repeat(1024 * 1024) }))
  expect(await once(socket, 'close')).toContain(code)
  expect(await (await fetch(sandbox.url)).text()).toBe('the app')
})

/** The demo user's phone, and what its chat is told. */
async function openChat() {
  const socket = new WebSocket(`${sandbox.url.replace('http', 'ws')}/im/messages`)
  const told: { event?: string; data?: { messages: { text?: string }[]; heardTo: number } }[] = []
  socket.on('message', (frame) => told.push(JSON.parse(String(frame))))
  await once(socket, 'open')
  socket.send(JSON.stringify({ id: 1, token: chatTokens.of(signIn(userWith())), phone: 'a' }))
  await vi.waitFor(() => expect(told.at(-1)?.event).toBe('received'))
  return { socket, told }
}

it('tells a phone no more at once than a slow line brings before it seems dead', async () => {
  const texts = ['一', '二', '三', '四']
  for (const text of texts)
    send(coaches[0].id, {
      conversationType: chatKind.private,
      targetId: demoUser.id,
      messageType: messageKind.video,
      text,
      thumbnailBase64String: 'x'.repeat(60_000),
    })
  const { socket, told } = await openChat()
  const news = () => told.flatMap(({ data }) => data ?? [])
  for (const text of texts) {
    await vi.waitFor(() => expect(news().at(-1)?.messages.at(-1)?.text).toBe(text))
    socket.send(JSON.stringify({ id: 2, ask: 'heard', heardTo: news().at(-1)!.heardTo }))
  }
  socket.terminate()
})

it('holds no more than a few lines to one phone, each of which may bring a large file', async () => {
  const [{ socket: first }, { socket: second }] = [await openChat(), await openChat()]
  for (let more = 0; more < 4; more++) await openChat()
  await vi.waitFor(() => expect(first.readyState).toBe(WebSocket.CLOSED))
  expect(second.readyState).toBe(WebSocket.OPEN)
})

it('tells the chat of a banned user nothing', async () => {
  const { socket, told } = await openChat()
  ban()
  write('text', '在吗')
  unban()
  write('text', '明天见')
  // The first was held back until the second.
  const lastTold = () => told.at(-1)?.data?.messages.map(({ text }) => text)
  await vi.waitFor(() => expect(lastTold()).toEqual(['在吗', '明天见']))
  socket.terminate()
})

const banControl = `/sandbox/control/account/${encodeURIComponent('封禁账号')}`

/** Unlike `fetch`, it sends any Host. */
const statusOf = (path: string, method: string, headers: Record<string, string>) =>
  new Promise((resolve) =>
    request({ host: '127.0.0.1', port, path, method, headers }, (reply) =>
      resolve(reply.resume().statusCode),
    ).end(),
  )

it.each<[string, Record<string, string>]>([
  ['another site', { origin: 'https://example.com' }],
  ['another port of this machine', { origin: 'http://localhost:1' }],
  ['a page without an origin', { origin: 'null' }],
  ['a name pointed at this machine', { host: 'example.com', origin: 'http://example.com' }],
])('refuses a control call of %s, which may still use the API', async (_, headers) => {
  expect(await statusOf(banControl, 'POST', { ...headers, token: signIn(userWith()) })).toBe(403)
  expect(userWith().status).toBe(1)
  const login = { 'bv-Auth': `bearer ${signIn(userWith())}` }
  expect(await statusOf('/qen-user/user/userInfoByAuth', 'GET', { ...headers, ...login })).toBe(200)
})

it.each([
  ['192.168.1.20', 403],
  ['::ffff:127.0.0.1', 200],
])('answers a control call from %s with %i, whatever its headers say', async (peer, status) => {
  const incoming = { socket: { remoteAddress: peer } }
  const reply = await web.request('/sandbox/control', { headers: { host } }, { incoming })
  expect(reply.status).toBe(status)
})

it.each([
  ['127.0.0.1', '13900000009', true],
  ['127.0.0.1', '12345', false],
  ['192.168.1.20', demoUser.phone, true],
  ['192.168.1.20', '13900000009', false],
])('lets the phone at %s sign in as %s at one tap: %s', async (peer, number, isLetIn) => {
  const incoming = { socket: { remoteAddress: peer } }
  const address = `${token.path}?${new URLSearchParams({ ...carrierLogin, token: `sim-${number}` })}`
  const reply = await web.request(address, { method: 'POST', headers: { host } }, { incoming })
  expect('access_token' in ((await reply.json()) as object)).toBe(isLetIn)
})

it('has a place in the frame for every control, and each works for any user or for nobody', async () => {
  const offers = (await (await fetch(`${sandbox.url}/sandbox/control`)).json()) as Offers
  for (const [area, controls] of Object.entries(offers)) {
    expect(areas).toHaveProperty(area)
    const labels = controls.map(({ label }) => label)
    expect(labels).toEqual([...new Set(labels)])
    for (const { label, options, example = '' } of controls) {
      for (const body of options ?? [example]) {
        reset()
        for (const token of ['', signIn(register('13900000001').account)]) {
          const address = `${sandbox.url}/sandbox/control/${area}/${encodeURIComponent(label)}`
          const reply = await fetch(address, { method: 'POST', headers: { token }, body })
          expect(reply.status, `${area} ${label} ${body}`).toBe(200)
        }
      }
    }
  }
})

/** Signs a policy that allows everything, as any user can with a credential of their own. */
async function upload(credential: UploadCredential, key: string, type: string) {
  const policy = btoa(JSON.stringify({ expiration: '2099-01-01', conditions: [] }))
  const body = new FormData()
  body.set('AccessKeyID', credential.accessKey)
  body.set('x-obs-security-token', credential.securityToken)
  body.set('policy', policy)
  body.set('signature', createHmac('sha1', credential.secretKey).update(policy).digest('base64'))
  body.set('key', key)
  body.set('content-type', type)
  body.set('file', new File([credential.filename], 'file'))
  return (await fetch(`${sandbox.url}/storage`, { method: 'POST', body })).status
}

it('stores a file under the name of its own credential only', async () => {
  const [own, foreign] = [issueCredential('avatars', '1'), issueCredential('avatars', '1')]
  // Whoever could count the names would find them all.
  expect(foreign.filename.slice(0, 8)).not.toBe(own.filename.slice(0, 8))
  const key = `avatars/${own.filename}.png`
  expect(await upload(own, key, 'image/png')).toBe(204)
  expect(await upload(foreign, key, 'image/png')).toBe(403)
  // Sent again after a lost reply, but no second file.
  expect(await upload(own, key, 'image/png')).toBe(204)
  expect(await upload(own, key.replace('png', 'jpg'), 'image/png')).toBe(403)
  // Neither counts towards what a user may keep.
  const endless = 'x'.repeat(100)
  expect(await upload(foreign, `avatars/${foreign.filename}.${endless}`, '')).toBe(403)
  expect(await upload(foreign, `avatars/${foreign.filename}`, `image/png;${endless}`)).toBe(415)
  expect(await (await fetch(`${sandbox.url}/storage/${key}`)).text()).toBe(own.filename)
})

it('keeps what others have stored when one user stores too much', () => {
  const large = new Uint8Array(mostInFile)
  const keep = (key: string, owner: string, body = large) =>
    keepFile(key, { body, type: '', owner })
  keep('modest', '1', new Uint8Array(9))
  for (let file = 0; file < 11; file++) keep(`greedy${file}`, '2')
  keep('late', '3', new Uint8Array(9))
  expect([...uploads().keys()]).toEqual([
    'modest',
    ...[2, 3, 4, 5, 6, 7, 8, 9, 10].map((file) => `greedy${file}`),
    'late',
  ])
})

it.each(['text/html', 'image/svg+xml', 'text/javascript'])(
  'refuses an upload of %s',
  async (type) => {
    const credential = issueCredential('avatars', '1')
    expect(await upload(credential, `avatars/${credential.filename}.png`, type)).toBe(415)
    expect(uploads().size).toBe(0)
  },
)

it.each([
  ['bytes=2-4', 206, '234', 'bytes 2-4/10'],
  ['bytes=7-', 206, '789', 'bytes 7-9/10'],
  ['bytes=8-99', 206, '89', 'bytes 8-9/10'],
  ['bytes=-2', 206, '89', 'bytes 8-9/10'],
  ['bytes=10-', 416, '', 'bytes */10'],
  ['bytes=0-1,4-5', 200, '0123456789', null],
])('serves %s of an uploaded video', async (range, status, text, contentRange) => {
  uploads().set('a/b.mp4', { body: new TextEncoder().encode('0123456789'), type: '' })
  const reply = await fetch(`${sandbox.url}/storage/a/b.mp4`, { headers: { range } })
  expect([reply.status, await reply.text()]).toEqual([status, text])
  expect(reply.headers.get('content-range')).toBe(contentRange)
  if (reply.ok) expect(reply.headers.get('content-type')).toBe('video/mp4')
})

it('serves a drawn clip in ranges', async () => {
  const headers = { range: 'bytes=4-7' }
  const reply = await fetch(`${sandbox.url}/files/world/clips/small/run-1.mp4`, { headers })
  expect([reply.status, await reply.text()]).toEqual([206, 'ftyp'])
}, 30_000)

it('draws no clip for a name that is made up', async () => {
  const { status } = await fetch(`${sandbox.url}/files/world/clips/small/run-12345.mp4`)
  expect(status).toBe(404)
}, 30_000)

it('answers a video with the still that its query asks for', async () => {
  uploads().set('a/b.mp4', { body: new Uint8Array(1), type: '' })
  const addresses = [
    '/files/world/clips/run-1.mp4?x-oss-process=video/snapshot,t_480,f_jpg',
    '/files/world/clips/run-1.mp4?x-workflow-graph-name=xxx-1',
    '/storage/a/b.mp4?x-oss-process=video/snapshot,t_480,f_jpg',
  ]
  const stills = await Promise.all(
    addresses.map(async (address) => (await fetch(sandbox.url + address)).blob()),
  )
  expect(stills.map(({ type }) => type)).toEqual(['image/jpeg', 'image/jpeg', 'image/jpeg'])
  expect(new Set(stills.map(({ size }) => size)).size).toBe(3)
}, 30_000)

it.each(['', 'text/html', 'image/svg+xml', 'video/mp4,text/html', 'video/mp4;a=b,text/html'])(
  'never serves a page that was stored as "%s" so that it runs',
  async (type) => {
    uploads().set('a.html', { body: new TextEncoder().encode('<script></script>'), type })
    const { headers } = await fetch(`${sandbox.url}/storage/a.html`)
    expect(headers.get('content-type')).toMatch(/^(application\/octet-stream|video\/mp4)$/)
    expect(headers.get('x-content-type-options')).toBe('nosniff')
    expect(headers.get('content-security-policy')).toContain('sandbox')
  },
)
