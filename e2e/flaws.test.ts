import { protocolList } from '../src/api/mineSettings.ts'
import { flawsInSight } from './flaws.ts'
import { control, expect, test } from './phone.ts'

const planted = {
  '': ['blank'],
  '<div class="empty">暂无数据</div>': ['blank'],
  '<div class="empty">暂无地址</div><button>新增地址</button>': ['blank'],
  '<p>退出后可随时回来</p><button>退出登录</button>': [],
  '<p>标题</p><div class="van-skeleton"></div>': ['still loading'],
  '<p>¥NaN</p>': ['shows code'],
  '<p>教练undefined</p>': ['shows code'],
  '<input value="[object Object]">': ['shows code'],
  '<p style="white-space: nowrap; letter-spacing: 60px">太长而不换行的一句话</p>': [
    'wider than the screen',
  ],
  '<p style="white-space: nowrap; letter-spacing: 60px; overflow: auto">可以横着滑动的一行</p>': [],
}

test('the every-page journey sees a failed page and planted flaws', async ({
  page,
  phone,
  view,
}) => {
  const kinds = async () => (await flawsInSight(page)).map((flaw) => flaw.split(':')[0])
  control.next(protocolList, { refuse: '系统繁忙' })
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/protocol/list')
  await expect.poll(kinds).toContain('failed')

  for (const [html, flaws] of Object.entries(planted)) {
    await view.locator('.page-content').evaluate((content, all) => (content.innerHTML = all), html)
    expect(await kinds(), html).toEqual(flaws)
  }
})
