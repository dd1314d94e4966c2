import { beforeEach, describe, expect, it } from 'vitest'
import { informSave } from '../../../src/api/community'
import { sendUserInfo } from '../../../src/api/mineSettings'
import * as api from '../../../src/api/order'
import { chatKind } from '../../../src/host/im/message'
import { callAs, once } from '../../asApp'
import { reset } from '../../control'
import { demoUser, register } from '../../world/account/accounts'
import { coaches } from '../../world/booking/coaches'
import { listMessages } from '../../world/messages/chat'
import { ordersOf } from '../../world/orders/orders'
import { bodyOf } from '../../world/safety/coachRecords'
import { earlierLessons } from '../../world/safety/earlierLessons'
import { sendProfile } from '../../world/safety/sentProfiles'

const stranger = '13900001111'
const past = () => earlierLessons().findLast(bodyOf)!.number
const ready = () => ordersOf(demoUser.id).find((one) => one.door && one.stage === 'ready')!.number
const answers = (yesNo: boolean) =>
  [1, 2, 3, 4, 5, 6, 7].map((questionSeq) => ({ questionSeq, yesNo, response: '' }))
const complaint = { type: 1, serviceId: '', cause: '其他', content: '', imgUrls: '' }

beforeEach(() => {
  reset()
  callAs()
})

describe('what is the demo user’s', () => {
  const ofOrder = () => ({ params: { orderNo: past() } })
  it.each<[string, () => Promise<unknown>]>([
    ['reading a screening', () => api.getResponse({ params: { order: past(), version: 'v1' } })],
    ['saving one', () => api.saveResponse({ orderNumber: ready(), response: answers(false) })],
    ['the training record', () => api.TrainRecordDetail(ofOrder())],
    ['the body record', () => api.userBodyRecordDetail(ofOrder())],
    ['whether there is one', () => api.currentOrderHasFillBodyRecord(ofOrder())],
    ['the birthday', () => api.echoUserBaseInfo(ofOrder())],
    ['the profile', () => api.getFitnessInfo({ params: { uid: demoUser.id } })],
    ['that of an order', () => api.getInfo2({ params: { orderNumber: past() } })],
    ['a sent one', () => api.getInfo({ params: { id: sendProfile(demoUser.id, coaches[0].id) } })],
    ['complaining of an order', () => informSave({ ...complaint, serviceId: past() }, once)],
  ])('is refused to others: %s', async (_, call) => {
    await call()
    register(stranger)
    callAs(stranger)
    await expect(call()).rejects.toThrow(/订单不存在|无权查看/)
  })
})

it('shows a profile to whom it was sent, by the card in their chat', async () => {
  const { account } = register(stranger)
  await sendUserInfo({ uid: account.id, orderNumber: ready() }, once)
  const [card] = listMessages(account.id, {
    type: chatKind.private,
    targetId: demoUser.id,
    sentTime: 0,
    order: 1,
    count: 1,
  })
  callAs(stranger)
  const id = JSON.parse(card.extra as string).preClassFitnessId
  expect(await api.getInfo({ params: { id } })).toMatchObject({
    name: '苏小满',
    age: expect.any(Number),
  })
})

it('starts a lesson only after a whole screening, which then stands', async () => {
  const orderNumber = ready()
  const save = (response: api.ScreeningAnswer[], signature = '') =>
    api.saveResponse({ orderNumber, response, signature })
  await expect(save(answers(true).slice(1))).rejects.toThrow('请完整填写问卷')
  await expect(save(answers(true), 'https://example.com/a.png')).rejects.toThrow('签名无效')
  await expect(api.startLessons({ orderNumber }, once)).rejects.toThrow('请先完成健康筛查')

  // The picture of a name with many strokes is that long.
  await save(answers(true), `data:image/png;base64,${'A'.repeat(100_000)}`)
  await save(answers(false))
  await api.startLessons({ orderNumber }, once)
  await expect(save(answers(true))).rejects.toThrow('订单状态已变化')
  expect(await api.getResponse({ params: { order: orderNumber, version: 'v1' } })).toMatchObject({
    response: Array(7).fill({ yesNo: false }),
  })
})

it.each([
  [{ type: 3 }, '不支持该举报类型'],
  [{ cause: '' }, '请选择举报原因'],
  [{ cause: '其他,抄袭侵权' }, '请选择举报原因'],
  [{ content: '字'.repeat(201) }, '不能超过200字'],
  [{ imgUrls: 'https://example.com/a.png' }, '截图无效'],
  [{ type: 5 }, '举报对象不存在'],
])('refuses the complaint %j', (fault, message) =>
  expect(informSave({ ...complaint, ...fault }, once)).rejects.toThrow(message),
)
