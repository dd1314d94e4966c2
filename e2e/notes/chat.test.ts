import { ddlatestMsg } from '../../src/api/driftNotes.ts'
import { getNickname } from '../../src/api/message.ts'
import { buildRoute } from '../../src/host/address.ts'
import { offerRightInChat } from '../../sandbox/control/notes/pool.ts'
import { isBlocked } from '../../sandbox/world/account/blocks.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { leaveGroup, listMessages, receiptsOf } from '../../sandbox/world/messages/chat.ts'
import { mediaView } from '../../sandbox/world/notes/mood.ts'
import { showOnHome } from '../../sandbox/world/notes/moods.ts'
import { partnerIn } from '../../sandbox/world/notes/note.ts'
import { pairsOf } from '../../sandbox/world/notes/pairs.ts'
import { answerTime } from '../../sandbox/world/notes/strangers.ts'
import { chatKind } from '../../src/host/im/message.ts'
import { rowsOf, say } from '../messages/chat.ts'
import { control, expect, tap, test } from '../phone.ts'
import { pool } from './pool.ts'

const pair = () => pairsOf(demoUser.id).find(({ groupId }) => groupId)!

/** As a notification opens it: without `otherUserId`. */
function chat(more = {}) {
  const { id, groupId } = pair()
  const userId = partnerIn(pair(), demoUser.id)
  return buildRoute('subPackages/dd/imContent', {
    userId,
    conversationType: 2,
    groupId,
    id,
    ...more,
  })
}

const messages = () =>
  listMessages(demoUser.id, {
    type: chatKind.group,
    targetId: pair().groupId,
    sentTime: Infinity,
    order: 0,
    count: 20,
  })

test.beforeEach(({ phone }) => phone.signIn())

test('a quote goes with the first text, the stranger answers, and the right is offered', async ({
  phone,
  view,
}) => {
  const words = {
    txtMsg: '今晚的月亮',
    audioMsg: '/files/world/music/rain.mp3',
    audioDuration: 5400,
  }
  const note = showOnHome({ ...pair().note, ...words, userId: partnerIn(pair(), demoUser.id) })
  const [medium] = mediaView(note)
  await phone.open(chat({ pl: { id: note.id, content: note.content, medium } }))
  await expect(view.getByRole('heading', { name: '桃桃不吃糖' })).toBeVisible()
  await expect.poll(() => receiptsOf(messages()[0].messageId)).toEqual([demoUser.id])

  await say(view, '真好听')
  await expect(view.getByRole('button', { name: '取消引用' })).toBeHidden()
  await expect(rowsOf(view).last()).toContainText('今晚的月亮')
  await tap(view, '语音 5 秒')
  await expect(view.getByRole('button', { pressed: true })).toBeVisible()
  await expect.poll(() => pair().latest?.txtMsg).not.toBe('以后馋了就来找你')
  control.advance(answerTime)
  await expect(rowsOf(view).last()).toContainText('你平时都喜欢做什么运动呀？')

  offerRightInChat(true)
  await say(view, '跑步')
  await expect(view.getByRole('button', { name: '立即开通' })).toBeVisible()
  await phone.back()
  await expect(view.getByText('今晚的月亮')).toHaveCount(1)

  await tap(view, '聊天设置')
  await expect(view.getByRole('switch', { name: '消息免打扰' })).toBeVisible()
  await expect(view.getByText('置顶')).toBeHidden()
  await tap(view, '拉黑')
  await tap(view.getByRole('dialog'), '拉黑')
  await expect.poll(() => isBlocked(demoUser.id, 'chat', partnerIn(pair(), demoUser.id))).toBe(true)
})

test('whoever closes the offer of the right is not asked to pay for it', async ({
  page,
  phone,
  view,
}) => {
  await phone.device({ platform: 'ios' })
  await phone.open(chat())
  offerRightInChat(true)
  await say(view, '跑步')
  const products = { method: 'GET', path: '/qen-wallet/apple/products' } as const
  control.next(products, { wait: 1000 })
  const prepared = page.waitForResponse(`**${products.path}*`)
  await tap(view, '立即开通')
  await expect(view.getByRole('status')).toBeVisible()
  await phone.back()
  await prepared
  await expect(view.getByRole('status')).toBeHidden()
  await expect(page.getByRole('dialog', { name: 'App Store' })).toBeHidden()
})

test('a message leaves without the nickname, and a failed one isn’t announced', async ({
  page,
  phone,
  view,
}) => {
  const synced: string[] = []
  page.on('request', (sent) => {
    if (sent.url().endsWith(ddlatestMsg.path)) synced.push(sent.postDataJSON().txtMsg)
  })
  control.next(getNickname, { refuse: '服务繁忙', times: 2 })
  await phone.open(chat({ pl: { id: '1', medium: 'nonsense' } }))
  await expect(rowsOf(view)).toHaveCount(6)
  await expect(view.getByRole('button', { name: '取消引用' })).toBeHidden()

  await say(view, '在吗')
  await expect.poll(() => synced).toEqual(['在吗'])

  leaveGroup(pair().groupId, demoUser.id)
  await say(view, '还在吗')
  await expect(view.getByRole('img', { name: '发送失败' })).toHaveCount(1)
  await page.evaluate(() => (window.device.online = false))
  await say(view, '断网了')
  await expect(view.getByRole('img', { name: '发送中' })).toHaveCount(1)
  expect(synced).toEqual(['在吗'])
})

test('a portrait leads to the home, in the pool and in the chat’s place', async ({
  phone,
  view,
}) => {
  await phone.open(pool)
  await tap(view, '桃桃不吃糖的主页')
  await tap(view, '发消息')
  await view.getByRole('button', { name: '桃桃不吃糖的主页' }).last().click()
  await expect
    .poll(async () => (await phone.stack()).slice(-3))
    .toEqual(['index', 'myHome', 'myHome'].map((name) => `subPackages/dd/${name}`))
})
