import { getFitnessInfo } from '../../src/api/order.ts'
import { fillTraining } from '../../sandbox/control/orders/coachRecords.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { keep } from '../../sandbox/world/orders/orders.ts'
import { pastOrder } from '../../sandbox/world/orders/past.ts'
import { writeBody, writeTraining } from '../../sandbox/world/safety/coachRecords.ts'
import { fitnessOf, forgetFitness, saveFitness } from '../../sandbox/world/safety/fitness.ts'
import { sendProfile } from '../../sandbox/world/safety/sentProfiles.ts'
import { expect, tap, test } from '../phone.ts'

const [coach] = coaches
const finished = () =>
  keep(pastOrder({ userId: demoUser.id, course: '瑜伽私教', coach, stage: 'finished' }))

test.beforeEach(({ phone }) => phone.signIn())

test('the training record leaves out what the coach left empty', async ({ phone, view }) => {
  const order = finished()
  const record = `/subPackages/order/suggestIndex?orderNumber=${order.number}`
  await phone.open(record)
  await expect(view.getByText('教练还未填写训练记录')).toBeVisible()
  await expect(view.getByRole('button', { name: /重新加载|分享/ })).toBeHidden()
  fillTraining(order.number)
  await phone.follow(record)
  await expect(view.getByRole('heading', { level: 2 })).toHaveCount(6)

  writeTraining(order, { trainingTarget: '', trainingContent: '', trainingExercises: null })
  await phone.follow(
    `${record}&orderType=2&realityStartTime=2024-05-01 10:00:00&realityEndTime=2024-05-01 11:00:00`,
  )
  await expect(view.getByText('2024-05-01 10:00 - 11:00')).toBeVisible()
  await expect(view.getByRole('heading', { level: 2 })).toHaveText([/强度/, /消耗/, /评价/])
})

test('the body record has dashes for what was not measured', async ({ phone, view }) => {
  const order = finished()
  const record = `/subPackages/order/bodyMsg?orderNo=${order.number}`
  await phone.open(record)
  await expect(view.getByText('教练还未填写')).toBeVisible()

  writeBody(order, { bloodPressureHeigh: 120, bloodPressureLow: '', restHeartRate: 0 })
  await phone.follow(record)
  const row = (label: string) => view.getByRole('listitem').filter({ hasText: label })
  await expect(row('血压')).toHaveText(/120 \/ -$/)
  await expect(row('静态心率')).toHaveText(/） ?-$/)
  await expect(row('性别')).toHaveText(/女$/)
  await view.getByRole('tab', { name: '其他信息' }).click()
  await tap(view, '围度说明')
  await expect(view.getByText('身体围度指标说明：')).toBeVisible()
  await phone.back()
  await expect(view.getByText('身体围度指标说明：')).toBeHidden()
  await expect(row('腰围')).toBeVisible()
})

test('the page below decides which fitness profile shows', async ({ page, phone, view }) => {
  const { number } = finished()
  const id = sendProfile(demoUser.id, coach.id, number)
  saveFitness(demoUser.id, { ...fitnessOf(demoUser.id)!, weight: '53' })
  const openOver = async (route: string, query: string) => {
    await phone.follow(route)
    await expect.poll(async () => route.includes((await phone.stack()).at(-1)!)).toBe(true)
    await phone.follow(`/subPackages/order/getPersonInfo?${query}`)
  }

  await phone.open(`/subPackages/order/getPersonInfo?preClassFitnessId=${id}`)
  await expect(view.getByText('53kg')).toBeVisible()
  await openOver(`/subPackages/im/imContent?userId=${coach.id}`, `preClassFitnessId=${id}`)
  await expect(view.getByText('55.5kg')).toBeVisible()
  await openOver('/subPackages/sport/sportRecord', `orderNumber=${number}`)
  await expect(view.getByText('55.5kg')).toBeVisible()

  await openOver('/subPackages/sport/sportRecord', `orderNumber=${finished().number}`)
  await expect(page.getByText('暂无记录')).toBeVisible()
  await expect.poll(async () => (await phone.stack()).at(-1)).toBe('subPackages/sport/sportRecord')
})

test('an account without a fitness profile sees its name over empty values', async ({
  phone,
  view,
}) => {
  forgetFitness(demoUser.id)
  await phone.open('/subPackages/order/getPersonInfo')
  await expect(view.getByText('暂无')).toHaveCount(5)
  await expect(view.getByRole('heading', { level: 2 })).toHaveText('苏小满')
})

test('a profile that arrives late fills in only what is still open', async ({
  page,
  phone,
  view,
}) => {
  let letThrough!: () => void
  const held = new Promise<void>((resolve) => (letThrough = resolve))
  await page.route(`**${getFitnessInfo.path}*`, (call) => held.then(() => call.continue()))
  await phone.open('/subPackages/order/orderPersonInfo')
  await view.getByLabel('体重').fill('54')
  letThrough()
  await expect(view.getByLabel('身高')).toHaveValue('168')
  await expect(view.getByLabel('体重')).toHaveValue('54')
})
