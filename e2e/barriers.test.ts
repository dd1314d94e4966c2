import type { Route } from '../src/app.config.ts'
import { colors } from '../src/styles/tokens.ts'
import { barriersInSight } from './barriers.ts'
import { openSample } from './openSample.ts'
import { expect, test } from './phone.ts'

const { faint, hint, placeholder } = colors

const planted: Record<string, string[]> = {
  [`<p style="color: ${hint}">周一 10:00</p>`]: [],
  [`<p style="color: ${faint}">周一 10:00</p>`]: ['too pale'],
  [`<button disabled style="color: ${faint}">已约满</button>`]: [],
  [`<s style="color: ${placeholder}">¥199</s>`]: [],
  [`<s style="color: ${placeholder}; background: ${colors.edge}">¥199</s>`]: ['too pale'],
  '<button><i class="i-ph-x"></i></button>': ['Buttons must have discernible text'],
  '<img src="data:,">': ['Images must have alternative text'],
}

test('the every-page journey sees planted barriers', async ({ page, phone, view }) => {
  await phone.open('/subPackages/mine/setup/about/introduce')
  for (const [html, barriers] of Object.entries(planted)) {
    await view.locator('.page-content').evaluate((content, all) => {
      // Below the status bar.
      content.innerHTML = `<div style="padding-top: 100px">${all}</div>`
    }, html)
    const kinds = (await barriersInSight(page)).map((barrier) => barrier.split(':')[0])
    expect(kinds, html).toEqual(barriers)
  }
})

/** Of each kind some, as [page, what is tapped, what a screen reader then says]. */
const sheets: [route: Route, opener: string | RegExp, name: string | RegExp][] = [
  ['subPackages/order/page110', '呼叫110报警', /^确认要进行报警吗？，报警后/],
  ['subPackages/mine/setup/index', /^清除缓存/, '确定清除缓存吗?'],
  ['subPackages/mine/siderBar/setInfo', /^身高/, '身高'],
  ['subPackages/mine/siderBar/setInfo', '头像', '请选择'],
  ['subPackages/power/detail', '全部', '选择月份'],
  ['subPackages/vips/invit', '填写邀请码', '输入好友邀请码获取奖励'],
]

test('whoever has a keyboard sees which button it is on', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/index')
  await expect(view.getByRole('button', { name: '账号与安全' })).toBeVisible()
  // Just as the page opens, the first press may still go to the one below, and is lost with that.
  await expect(async () => {
    await page.keyboard.press('Tab')
    await expect(view.locator('button:focus')).toHaveCSS('outline-style', 'solid', { timeout: 500 })
  }).toPass()
})

test('a sheet takes the focus under its name, and gives it back', async ({ page, phone, view }) => {
  test.slow()
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/about/introduce')
  for (const [route, name, spoken] of sheets) {
    await test.step(`${route}: ${name}`, async () => {
      await openSample(page, route)
      const opener = view.getByRole('button', { name }).first()
      await opener.click()
      const sheet = page.locator('[role$=dialog]:focus')
      await expect(sheet).toHaveAccessibleName(spoken)
      await expect(sheet).toHaveCSS('outline-style', 'none')
      await phone.back()
      await expect(opener).toBeFocused()
    })
  }
})
