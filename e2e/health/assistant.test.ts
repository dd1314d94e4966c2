import { userWith } from '../../sandbox/world/account/accounts.ts'
import { conversationsOf } from '../../sandbox/world/health/assistant.ts'
import { aiChat } from '../../src/api/aiChat.ts'
import { resourceLabelList } from '../../src/api/courseOrder.ts'
import { loseReply } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

const route = 'subPackages/AI/index'
const admission = '这是预设的示例回答'

test('a question is answered bit by bit, and found again later', async ({ page, phone, view }) => {
  const told: string[] = []
  page.on('request', (one) => told.push(one.url().split('#')[0], one.headers().referer ?? ''))
  await phone.signIn()
  await phone.open()
  await expect(view.getByRole('heading', { name: '林知远' })).toBeVisible()
  await phone.follow(`/${route}`)
  const chat = view.frameLocator('iframe').locator('body')
  const log = chat.getByRole('log')
  await expect(chat.getByText('你可以这样问')).toBeVisible()
  const shown = await chat.evaluateHandle((body) => {
    const texts: string[] = []
    const all = { subtree: true, childList: true, characterData: true }
    new MutationObserver(() => texts.push(body.textContent!)).observe(body, all)
    return texts
  })
  await tap(chat, '新手怎样跑完 5 公里？')
  await expect(log).toContainText(admission)
  const first = (await shown.jsonValue()).find((text) => text.includes('从跑走'))
  expect(first).not.toContain(admission)
  await tap(chat, '返回')
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])

  await phone.follow(`/${route}`)
  await expect(chat.getByText('你可以这样问')).toBeVisible()
  await tap(chat, '历史对话')
  await tap(chat.getByRole('dialog'), '新手怎样跑完 5 公里？')
  await expect(log).toContainText('从跑走结合开始')

  const token = (await phone.stored('token'))!
  expect(told.filter((address) => address.includes(token))).toEqual([])
})

test('it does without quick questions, retries, and shows markup as text', async ({
  page,
  phone,
  view,
}) => {
  control.next(resourceLabelList, { refuse: '标签没有加载出来' })
  await phone.signIn()
  await phone.open(`/${route}`)
  await expect(page.getByText('标签没有加载出来')).toBeVisible()
  const chat = view.frameLocator('iframe').locator('body')
  const question = '<img src=x onerror=alert(1)> 你好'

  control.next(aiChat, { refuse: '服务繁忙' })
  await chat.getByRole('textbox').fill(question)
  await tap(chat, '发送')
  await expect(chat.getByRole('alert')).toContainText('服务繁忙')
  control.next(aiChat, { status: 502 })
  await tap(chat, '重试')
  await expect(chat.getByRole('alert')).toContainText('网络异常')
  await tap(chat, '重试')
  await expect(chat.getByRole('listitem')).toHaveText([question, new RegExp(admission)])

  // What was answered over a line that was cut isn't asked twice.
  await loseReply(page, aiChat)
  await chat.getByRole('textbox').fill('怎样热身？')
  await tap(chat, '发送')
  await tap(chat, '重试')
  await expect(chat.getByRole('listitem').nth(3)).toContainText(admission)
  expect(conversationsOf(userWith().id)[0].messages).toHaveLength(4)

  // Anybody can write an address that has the assistant say what they like.
  await page.goto((await view.locator('iframe').getAttribute('src'))!)
  await expect(page.getByText('请在 Sorvek 中打开 AI 助手')).toBeVisible()
})
