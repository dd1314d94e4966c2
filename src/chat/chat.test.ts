// @vitest-environment phone
import { createPinia } from 'pinia'
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { WebSocket } from 'ws'
import { chatKind } from '@/host/im/message'
import * as world from '../../sandbox/control'
import * as hand from '../../sandbox/control/messages/chat'
import { openLine } from '../../sandbox/line'
import { startSandbox, type Sandbox } from '../../sandbox/server'
import { sandboxWire } from '../../sandbox/wire'
import { block } from '../../sandbox/world/account/blocks'
import { lettersIn, profiles } from '../../sandbox/world/messages/chatRooms'
import { signedIn } from '../../tools/signedIn'
import { keepFile } from '@/host/files'
import type { ImMessage } from './messages'

/** Phones with the app's own chat code, talking through the real service. */

// Every phone loads the app's modules anew.
vi.setConfig({ testTimeout: 20_000 })

let sandbox: Sandbox
const until = (check: () => unknown) => vi.waitFor(check, 4000)
const wire = vi.fn(sandboxWire)

beforeAll(async () => {
  sandbox = await startSandbox({ app: async () => (_, response) => void response.end() })
  vi.stubGlobal('WebSocket', WebSocket)
  vi.stubGlobal('fetch', wire)
  vi.stubEnv('VITE_SOCKET_URL', `${sandbox.url}/`)
  vi.stubEnv('VITE_API_URL', sandbox.url)
})
afterAll(() => sandbox.close())

/** Ends what a phone has connected. */
const endings: (() => unknown)[] = []
beforeEach(() => {
  world.reset()
  wire.mockClear()
  vi.spyOn(console, 'debug').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
})
afterEach(() => endings.splice(0).forEach((end) => end()))

type Phone = Awaited<ReturnType<typeof phone>>

/** A phone on which this number has signed in. It is away until `connect`. */
async function phone(number: string) {
  const login = await signedIn(sandbox.url, number)
  const stored = new Map<string, unknown>(Object.entries({ ...login, rongCloudToken: '' }))
  const pinia = createPinia()
  vi.resetModules()
  localStorage.clear()
  vi.doMock('@/host/storage', async (original) => ({
    ...(await original<object>()),
    getStored: (key: string) => stored.get(key) ?? '',
    setStored: (key: string, value: unknown) => stored.set(key, value),
    setAllStored: (values: object) =>
      Object.entries(values).forEach(([key, value]) => stored.set(key, value)),
    removeStored: (key: string) => stored.delete(key),
    clearStorage: async () => stored.clear(),
  }))
  vi.doMock('@/store', async (original) => {
    const { useStore } = await original<typeof import('@/store')>()
    return { useStore: () => useStore(pinia) }
  })

  // One after another: what is imported beside the first one would miss the mocks.
  const common = await import('./common')
  const connect = await import('./connect')
  const { engineInited } = await import('./engine')
  const { loginTim } = await import('./globalTimLogin')
  const { globalData } = await import('@/common/globalData')
  const { configureRequests } = await import('@/config/request')
  const { device } = await import('@/host/device')
  const overlays = await import('@/host/overlays')
  const { useStore } = await import('@/store')
  configureRequests({ onLoginExpired: () => stored.delete('token') })
  common.create({ appKey: 'sorveklocalim' })
  await until(() => expect(engineInited()).toBe(true))

  // Else it would go on looking for its line after the last test.
  const switchOff = () => (device.online = false)
  endings.push(common.destroy, globalData._tim.logout, switchOff)

  return {
    id: (login.userInfo as { id: string }).id,
    token: login.rongCloudToken,
    common,
    connect,
    login: loginTim,
    rooms: globalData._tim,
    device,
    stored,
    overlays,
    store: useStore(),
    /** What the app was told, with `offline`. */
    heard: vi.spyOn(useStore(), 'addMsg'),
    online: (token = login.rongCloudToken) =>
      new Promise<{ code: number; userId?: string }>((resolve) =>
        connect.connect({ token, timeout: '100' }, undefined, resolve),
      ),
    write: (targetId: string, content: string, conversationType = 1) =>
      new Promise<ImMessage>((resolve) =>
        common.sendTextMessage({ conversationType, targetId, content }, undefined, ({ message }) =>
          resolve(message),
        ),
      ),
  }
}

/** The answer of a question, or the outcome of a change. */
const answer = <Given, Answer>(
  operation: (given: Given, done: (answer: Answer) => void, failed?: () => void) => void,
  given: Given,
) => new Promise<Answer>((resolve, reject) => operation(given, resolve, reject))

const unreadOf = async ({ connect }: Phone) => {
  const given = { conversationTypes: '1,2', contain: false }
  return (await answer(connect.getUnreadCountByConversationTypes, given)).t
}

const latest = { sentTime: Date.now() + 3_600_000, order: 0, policy: 2, count: 20 }
const history = async ({ connect }: Phone, targetId: string, type = '1') =>
  (await answer(connect.getMessages, { type, targetId, ...latest })).t

const textsOf = (messages: ImMessage[]) => messages.map(({ text }) => text)

it('brings what was sent while a phone was away, in order and counted once', async () => {
  const ann = await phone('13800000001')
  const bob = await phone('13800000002')
  await ann.online()
  for (const text of ['一', '二', '三']) await ann.write(bob.id, text)

  expect(await bob.online()).toEqual({ code: 0, userId: bob.id })
  await until(() => expect(bob.heard).toHaveBeenCalledTimes(3))
  const events = bob.heard.mock.calls.map(([event]) => event)
  expect(textsOf(events.map(({ message }) => message))).toEqual(['一', '二', '三'])
  expect(events).toEqual(events.map(() => expect.objectContaining({ offline: true })))
  expect(ann.heard).not.toHaveBeenCalled()
  expect(await unreadOf(bob)).toBe(3)

  const messages = await history(bob, ann.id)
  expect(textsOf(messages)).toEqual(['三', '二', '一'])
  const chat = { type: '1', targetId: ann.id }
  await answer(bob.connect.clearUnreadCount, { ...chat, timestamp: messages[1].sentTime })
  expect(await unreadOf(bob)).toBe(1)

  const later = { ...chat, ...latest, sentTime: messages[1].sentTime, order: 1 }
  expect(textsOf((await answer(bob.connect.getMessages, later)).t)).toEqual(['三'])
})

it('has missed nothing once a line that was lost without a goodbye is back', async () => {
  const line = await openLine(sandbox.url)
  vi.stubEnv('VITE_SOCKET_URL', `${line.url}/`)
  const ann = await phone('13800000001')
  vi.stubEnv('VITE_SOCKET_URL', `${sandbox.url}/`)
  endings.push(line.close)
  await ann.online()
  hand.write('text', '一', { to: ann.id })
  await until(() => expect(ann.heard).toHaveBeenCalledTimes(1))

  ann.device.online = false
  line.cut()
  for (const text of ['二', '三']) hand.write('text', text, { to: ann.id })
  hand.couponNotice({}, '13800000001')
  const written = ann.write('甲', '听得到吗')
  ann.device.online = true
  expect(await written).toMatchObject({ sentStatus: 2 })
  await until(() => expect(ann.heard).toHaveBeenCalledTimes(3))
  expect(textsOf(ann.heard.mock.calls.map(([{ message }]) => message))).toEqual(['一', '二', '三'])
  expect(ann.overlays.overlays).toHaveLength(1)

  // Once more: what was heard isn't told again.
  line.cut()
  hand.write('text', '四', { to: ann.id })
  await until(() => expect(ann.store.msgAdd.text).toBe('四'))
  expect(ann.heard).toHaveBeenCalledTimes(4)
  expect(ann.overlays.overlays).toHaveLength(1)
})

it('shows a picture at once, and sends it where the other side can open it', async () => {
  const ann = await phone('13800000001')
  const bob = await phone('13800000002')
  await Promise.all([ann.online(), bob.online()])
  const filePath = `file:///${keepFile(new Blob(['a picture'], { type: 'image/png' }), '.png')}`
  const steps: ImMessage[] = []
  ann.common.sendImageMessage(
    { conversationType: chatKind.private, targetId: bob.id, filePath, original: true },
    ({ message }) => steps.push(message),
    ({ message }) => steps.push(message),
  )
  await until(() => expect(bob.heard).toHaveBeenCalled())
  await until(() => expect(steps).toHaveLength(2))
  expect(steps.map(({ sentStatus }) => sentStatus)).toEqual([0, 2])
  expect(steps[1].messageId).toBe(steps[0].messageId)

  const [event] = bob.heard.mock.calls[0]
  expect(event).toMatchObject({ offline: false })
  const { message } = event
  expect(message).toMatchObject({ targetId: ann.id, senderUserId: ann.id, messageType: 4 })
  expect(message.local).toBeUndefined()
  expect(await (await fetch(message.remote!)).text()).toBe('a picture')
})

it('holds back messages of somebody who is blocked', async () => {
  const ann = await phone('13800000001')
  const bob = await phone('13800000002')
  await Promise.all([ann.online(), bob.online()])
  block(bob.id, 'chat', { id: ann.id, name: '', avatar: '' })
  expect(await ann.write(bob.id, '在吗')).toMatchObject({ sentStatus: 1 })
  expect(await bob.write(ann.id, '别再发了')).toMatchObject({ sentStatus: 2 })
  expect(textsOf(await history(bob, ann.id))).toEqual(['别再发了'])
})

it('lets only members write to a group and hear it', async () => {
  const [ann, bob, eve] = [
    await phone('13800000001'),
    await phone('13800000002'),
    await phone('13800000003'),
  ]
  await Promise.all([ann, bob, eve].map((one) => one.online()))
  hand.setGroup('晨跑圈', [ann.id, bob.id])
  expect(await eve.write('晨跑圈', '有人吗', chatKind.group)).toMatchObject({ sentStatus: 1 })
  const { messageId } = await ann.write('晨跑圈', '明早六点', chatKind.group)
  await until(() => expect(bob.heard).toHaveBeenCalledTimes(1))
  expect(eve.heard).not.toHaveBeenCalled()
  expect(textsOf(await history(eve, '晨跑圈', '2'))).toEqual(['有人吗'])

  hand.recall(messageId)
  await until(() => expect(bob.store.msgAdd.messageType).toBe(8))
  expect(textsOf(await history(bob, '晨跑圈', '2'))).toEqual([undefined])
})

it('tells a group what was read, also where that is more than fits into one message', async () => {
  const ann = await phone('13800000001')
  const bob = await phone('13800000002')
  await Promise.all([ann.online(), bob.online()])
  hand.setGroup('晨跑圈', [ann.id, bob.id])
  const group = { conversationType: chatKind.group, targetId: '晨跑圈' }
  const video = { filePath: '', isLine: true, duration: 3, thumbnailBase64String: 'A'.repeat(1e5) }
  for (let count = 0; count < 3; count++) ann.common.sendSightMessage({ ...group, ...video })
  await until(() => expect(bob.heard).toHaveBeenCalledTimes(3))
  const heard = bob.heard.mock.calls.map(([{ message }]) => message.messageId)
  const read = { targetId: '晨跑圈', messageIds: `${heard.join()},12` }
  await answer(bob.common.sendGroupReadReceiptResponse, read)
  expect(heard.map(hand.receiptsOf)).toEqual([[bob.id], [bob.id], [bob.id]])
})

it('lists conversations as each side has arranged them', async () => {
  const ann = await phone('13800000001')
  await ann.online()
  for (const [index, from] of ['甲', '乙', '丙'].entries())
    hand.write('text', String(index), { from, to: ann.id })
  const list = async (startTime: string | number = '0') => {
    const given = { conversationTypes: '1,2', startTime, count: '50' }
    return (await answer(ann.connect.getConversations, given)).t
  }
  const names = async (startTime?: number) => (await list(startTime)).map((row) => row.targetId)
  expect(await names()).toEqual(['丙', '乙', '甲'])

  const first = { type: 1, targetId: '甲' }
  await answer(ann.connect.changeConversationTopStatus, { ...first, top: true })
  expect(await names()).toEqual(['甲', '丙', '乙'])
  expect(await names((await list())[1].lastMessage.sentTime)).toEqual(['乙'])

  const gone = { type: 1, targetId: '丙' }
  await answer(ann.connect.clearMessages, { ...gone, timestamp: 0, policy: 2 })
  await answer(ann.connect.removeConversation, gone)
  expect(await names()).toEqual(['甲', '乙'])
  expect(await unreadOf(ann)).toBe(2)
  hand.write('text', '还在吗', { from: '丙', to: ann.id })
  expect(await names()).toEqual(['甲', '丙', '乙'])
  expect(textsOf(await history(ann, '丙'))).toEqual(['还在吗'])
})

it('leaves nothing of an account to the next one on the phone', async () => {
  const ann = await phone('13800000001')
  const bob = await phone('13800000002')
  await ann.online()
  await bob.online()
  hand.write('text', '给安', { to: ann.id })
  await until(() => expect(ann.heard).toHaveBeenCalledTimes(1))

  // The login expired, which signs out without a word to the engine; then somebody else signs in.
  const { rongCloudToken, userInfo } = await signedIn(sandbox.url, '13800000003')
  const eve = (userInfo as { id: string }).id
  expect(await ann.online(rongCloudToken)).toEqual({ code: 0, userId: eve })
  expect(await unreadOf(ann)).toBe(0)
  hand.write('text', '又给安', { to: ann.id })
  hand.write('text', '给伊', { to: eve })
  await until(() => expect(ann.heard).toHaveBeenCalledTimes(2))
  expect(ann.store.msgAdd.text).toBe('给伊')
  // Every show of a page connects: that must not disturb what stands.
  expect(await ann.online(rongCloudToken)).toEqual({ code: 0, userId: eve })
  expect(await ann.write(bob.id, '你好')).toMatchObject({ sentStatus: 2, senderUserId: eve })
})

it('sends what was written without a network once there is one, in its order', async () => {
  const ann = await phone('13800000001')
  // This phone has never connected the account.
  ann.device.online = false
  void ann.online()
  const texts = ['在吗', '到楼下了', '门禁坏了']
  const written = texts.map((text) => ann.write('甲', text))
  const filePath = keepFile(new Blob(['a picture']), '.png')
  const sent = new Promise<ImMessage>((resolve) =>
    ann.common.sendImageMessage(
      { conversationType: 1, targetId: '甲', filePath },
      undefined,
      ({ message }) => resolve(message),
    ),
  )
  ann.device.online = true
  expect(await Promise.all(written)).toMatchObject(texts.map((text) => ({ text, sentStatus: 2 })))
  expect(await (await fetch((await sent).remote!)).text()).toBe('a picture')
  expect(textsOf(await history(ann, '甲')).reverse()).toEqual([...texts, undefined])
})

it('signs out once, with one notice, when the account comes up on another phone', async () => {
  const ann = await phone('13800000001')
  const enterRooms = async ({ id, login }: Phone) => {
    login()
    await until(() => expect(profiles().has(id)).toBe(true))
    profiles().clear()
  }
  await ann.online()
  await enterRooms(ann)
  // It comes back to an account that lives elsewhere, and must not take it from there.
  ann.device.online = false
  const other = await phone('13800000001')
  await other.online()
  await enterRooms(other)
  ann.device.online = true

  const notices = () => ann.overlays.overlays
  // The backend has ended the login with the account's next one.
  await until(() => expect(ann.stored.has('token')).toBe(false))
  expect(notices()).toHaveLength(1)
  const signOuts = wire.mock.calls.filter(([address]) => String(address).includes('oauth/logout'))
  expect(signOuts).toHaveLength(1)
  expect(await other.write('甲', '在这')).toMatchObject({ sentStatus: 2 })

  ;(notices()[0].props!.onConfirm as () => void)()
  expect(notices()).toHaveLength(0)
})

it('hears what the backend says in a live room, and keeps its own letters read', async () => {
  const ann = await phone('13800000001')
  const heard: unknown[] = []
  ann.rooms.on('MESSAGE_RECEIVED', ({ data }) => heard.push(data[0].payload.text))
  hand.letter('2026-01-31 18:30:00', '13800000001')
  ann.login()
  await until(() => expect(profiles().get(ann.id)).toMatchObject({ role: 0 }))

  const room = { groupID: '直播间', type: 'AVChatRoom' } as const
  await expect(ann.rooms.joinGroup(room)).rejects.toThrow('聊天室')
  hand.openRoom('直播间')
  // A live room logs in for itself; that must not throw anybody out.
  await ann.rooms.login({ userID: ann.id, userSig: String(ann.stored.get('userSig')) })
  expect((await ann.rooms.joinGroup(room)).data.status).toBe('JoinedSuccess')
  hand.sayInRoom('直播间', { userId: '1', userNickname: '跑友', userLevel: 2 }, '加油')
  await until(() => expect(heard).toEqual(['加油']))
  await until(() => expect(lettersIn(ann.id, 'C2Cadministrator')[0].isRead).toBe(true))
})

it('shows coupon notices one after another, and not in the chats', async () => {
  const ann = await phone('13800000001')
  // The first one can't be read.
  for (const couponName of [null, '立减券', '体验券'])
    hand.couponNotice({ couponName, effectiveEndTime: '9999-12-31 23:59:59' }, '13800000001')
  hand.write('tip', '已为您预留座位', { to: ann.id })
  await ann.online()
  await until(() => expect(ann.heard).toHaveBeenCalledTimes(1))
  expect(ann.store.msgAdd.rawData).toContain('座位')

  const shown = () => ann.overlays.overlays.map(({ props }) => props!)
  const close = () => (shown()[0].onClose as () => void)()
  expect(shown()).toMatchObject([{ title: '立减券', expire: '永久' }])
  close()
  expect(shown()).toMatchObject([{ title: '体验券' }])
  expect(ann.store.isCoupon).toBe(true)
  close()
  expect(shown()).toEqual([])
  expect(ann.store.isCoupon).toBe(false)
})
