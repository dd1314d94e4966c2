import { colors } from '../src/styles/tokens.ts'
import { barriersInSight } from './barriers.ts'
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
