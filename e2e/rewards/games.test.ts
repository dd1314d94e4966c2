import { getDrawLotteryNew } from '../../src/api/energy.ts'
import { activeDays, activity, nextWin } from '../../sandbox/control/rewards/energy.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { awards, cashAward } from '../../sandbox/world/rewards/awards.ts'
import { winsOf } from '../../sandbox/world/rewards/wins.ts'
import { drag } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

test('a finger scratches the card until enough is bare, and wins once', async ({ phone, view }) => {
  const before = winsOf(demoUser.id).length
  nextWin(cashAward(1.88))
  await phone.signIn()
  await phone.open('/subPackages/power/scratch')
  const cover = view.getByRole('img', { name: '刮奖涂层' })
  await expect(cover).toBeVisible()

  await drag(cover, { x: -140, y: -90 })
  await expect(view.getByText('恭喜获得1.88元现金红包')).toBeAttached()
  await drag(cover, { x: 140, y: 90 })
  await expect(cover).toBeVisible()
  await expect(view.getByText('恭喜你中奖啦')).toBeHidden()

  await drag(cover, { x: 140, y: -90 })
  await expect(view.getByRole('dialog')).toContainText('现金红包1.88元')
  await tap(view, '立即领取')
  expect(winsOf(demoUser.id)).toHaveLength(before + 1)

  await phone.reload()
  await phone.follow('/subPackages/power/scratch')
  await expect(view.getByText('恭喜获得1.88元现金红包')).toBeVisible()
  await expect(cover).toBeHidden()
})

test('a mouse scratches only while pressed, and a lost card opens nothing', async ({
  page,
  phone,
  view,
}) => {
  nextWin(null)
  await phone.signIn()
  await phone.open('/subPackages/power/scratch')
  const cover = view.getByRole('img', { name: '刮奖涂层' })
  await expect(cover).toBeVisible()
  await cover.hover()
  const { x, y } = (await cover.boundingBox())!
  const zigzag = async () => {
    for (let turn = 0; turn < 6; turn++)
      await page.mouse.move(x + (turn % 2 ? 280 : 10), y + 20 + turn * 30, { steps: 3 })
  }
  const bareShare = () =>
    cover.evaluate((canvas: HTMLCanvasElement) => {
      const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
      return data.filter((byte, index) => index % 4 === 3 && !byte).length / (data.length / 4)
    })

  await zigzag()
  expect(await bareShare()).toBe(0)
  await page.mouse.down()
  await zigzag()
  await page.mouse.up()
  await expect(view.getByText('很遗憾～未中奖')).toBeVisible()
  expect(await bareShare()).toBe(1)
  await expect(view.getByRole('dialog')).toBeHidden()
})

test('a failed draw can be made again; the bar waits for a slow one and locks the tabs', async ({
  page,
  phone,
  view,
}) => {
  activity(100)
  activeDays(1)
  nextWin(awards.mat)
  await phone.signIn()
  await phone.open('/subPackages/power/lottery')
  control.next(getDrawLotteryNew, { refuse: '系统繁忙' })
  await tap(view, '立即抽奖')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(view.getByRole('button', { name: '立即抽奖' })).toBeVisible()
  await expect(view.getByText('这次没有中奖哦~')).toBeHidden()

  let answer = () => {}
  const mayAnswer = new Promise<void>((resolve) => (answer = resolve))
  await page.route(`**${getDrawLotteryNew.path}`, (route) => mayAnswer.then(() => route.continue()))
  await tap(view, '立即抽奖')
  const bar = view.getByRole('progressbar', { name: '开奖进度' })
  await expect(bar).toHaveAttribute('aria-valuenow', /^9[0-5]$/)
  await expect(view.getByRole('tab', { name: '周奖' })).toBeDisabled()
  answer()
  await expect(view.getByRole('dialog')).toContainText('瑜伽垫')
  await tap(view, '关闭')
  await expect(view.getByRole('button', { name: '已抽奖' })).toBeVisible()

  await view.getByRole('tab', { name: '周奖' }).click()
  await expect(view.getByText('一周有5天活跃度为100即可抽奖')).toBeVisible()
  await expect(view.getByText('上周中奖名单')).toBeVisible()
  await expect(view.getByRole('button', { name: '活跃度不足' })).toBeVisible()
})

test('a lot that wins nothing says so, and the winners page on', async ({ phone, view }) => {
  activity(100)
  nextWin(null)
  await phone.signIn()
  await phone.open('/subPackages/power/lottery')
  await tap(view, '立即抽奖')
  await expect(view.getByText('这次没有中奖哦~')).toBeVisible()
  await phone.back()
  await expect(view.getByText('很遗憾，这次没有抽中哦～')).toBeVisible()
  const winners = view.getByRole('listitem')
  await winners.nth(9).scrollIntoViewIfNeeded()
  await expect(winners.nth(19)).toContainText(/1\d\d\*{4}\d{4}/)
})
