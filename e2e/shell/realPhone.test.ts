import { devices, type Locator, type Page } from '@playwright/test'
import { chatWith, lin } from '../messages/chat.ts'
import { expect, tap, test } from '../phone.ts'

const beijing = { latitude: 39.9599, longitude: 116.2981 }
const hangzhou = { latitude: 30.2594, longitude: 120.1301 }
const chengdu = { latitude: 30.657, longitude: 104.066 }

/** What the user has told the browser about the position. */
async function decide(page: Page, setting: 'granted' | 'denied') {
  await page.context().clearPermissions()
  await page.context().grantPermissions(setting === 'granted' ? ['geolocation'] : [])
}

const phones = [
  { model: 'iPhone 15', platform: 'ios', place: beijing, city: '北京市', top: 59 },
  { model: 'Pixel 7', platform: 'android', place: hangzhou, city: '杭州市', top: 0 },
]

for (const { model, platform, place, city, top } of phones) {
  test.describe(model, () => {
    const { userAgent, viewport, isMobile } = devices[model]
    test.use({ userAgent, viewport, isMobile, geolocation: place })

    test('the app uses the phone that it is opened on', async ({ page, phone, view }) => {
      const browser = await page.context().newCDPSession(page)
      await browser.send('Emulation.setSafeAreaInsetsOverride', { insets: { top } })
      const cityButton = view.locator('header').getByRole('button').first()

      await test.step('it tells its platform, and draws nothing that the phone has', async () => {
        await decide(page, 'denied')
        await phone.signIn()
        const call = page.waitForRequest((request) => 'os' in request.headers())
        await phone.open()
        expect((await call).headers().os).toBe(platform)
        await expect(view.getByText('暂无教练')).toBeVisible()
        await expect(view.locator('header').first()).toHaveCSS('padding-top', `${top}px`)
        await expect(page.locator('.status-bar, .home-indicator')).toHaveCount(0)
        expect(await page.evaluate(() => 'device' in window)).toBe(false)
      })

      await test.step('a refused position leads to the settings, and from there to the city', async () => {
        await tap(view, '重新定位')
        await tap(view, '开启定位')
        const guide = page.getByRole('dialog').filter({ hasText: '开启权限' })
        await expect(guide).toContainText('点按地址栏左侧图标')
        await decide(page, 'granted')
        await tap(guide, '返回Sorvek')
        // An iPhone needs a new start to learn of it.
        if (platform !== 'ios') await tap(view, '重新定位')
        await expect(cityButton).toHaveText(city)
        await expect(view.getByRole('article').first()).toBeVisible()
      })

      await test.step('the service number is dialled', async () => {
        await browser.send('Page.enable')
        const links: string[] = []
        browser.on('Page.frameRequestedNavigation', ({ url }) => links.push(url))
        await page.evaluate(() => (location.hash = '/subPackages/serve/service'))
        await view.frameLocator('iframe').getByRole('link', { name: '拨打' }).click()
        await expect.poll(() => links.at(-1)).toMatch(/^tel:400-?800-?2026$/)
      })
    })

    test('a question that is still open is put by the browser', async ({ page, phone, view }) => {
      // Nobody can tap the browser's question here: it has its answer, but doesn't tell in advance.
      await decide(page, 'granted')
      // On Android a position runs out of time while the user still reads the question.
      await page.addInitScript(
        (late) => {
          navigator.permissions.query = async () => ({ state: 'prompt' }) as PermissionStatus
          const { geolocation } = navigator
          const locate = geolocation.getCurrentPosition.bind(geolocation)
          geolocation.getCurrentPosition = (found, failed, options) => {
            if (late-- <= 0) return locate(found, failed, options)
            failed!({ code: 3, TIMEOUT: 3, PERMISSION_DENIED: 1 } as GeolocationPositionError)
          }
        },
        platform === 'android' ? 9 : 0,
      )
      await phone.signIn()
      await phone.open()
      await expect(view.getByRole('button', { name: city })).toBeVisible()
    })

    test('pictures are picked in the browser’s own dialog, which needs no camera of ours', async ({
      page,
      phone,
      view,
    }) => {
      await decide(page, 'denied')
      await page.addInitScript(() =>
        Object.assign(navigator.mediaDevices ?? {}, {
          getUserMedia: () => reportError(new Error('The camera was asked for')),
        }),
      )
      await phone.signIn()
      const more = view.getByRole('region', { name: '更多' })
      const ways: [link: string, picture: Locator][] = [
        ['/subPackages/mine/siderBar/setInfo', view.getByText('头像')],
        ['/subPackages/community/release_img', view.getByRole('button', { name: '添加图片' })],
        [chatWith(lin), more.getByRole('button', { name: '图片' })],
        [chatWith(lin), more.getByRole('button', { name: '视频' })],
      ]
      for (const [link, picture] of ways) {
        await page.goto('about:blank')
        await phone.open(link)
        if (link === chatWith(lin)) await tap(view, '更多')
        const dialog = page.waitForEvent('filechooser')
        await picture.click()
        await dialog
      }
    })
  })
}

test.describe('far from the coaches', () => {
  const { userAgent, viewport, isMobile } = devices['Pixel 7']
  test.use({ userAgent, viewport, isMobile, geolocation: chengdu, permissions: ['geolocation'] })

  test('the city list leads to them, and the keyboard and the network are felt', async ({
    page,
    phone,
    view,
  }) => {
    await phone.signIn()
    await phone.open()
    await expect(view.getByText('暂无教练')).toBeVisible()
    await tap(view, '选择城市')

    await view.getByPlaceholder('输入城市名进行搜索').fill('杭')
    await page.setViewportSize({ ...viewport, height: viewport.height - 300 })
    await expect(view.locator('.list')).toHaveCSS('padding-bottom', '300px')
    await page.setViewportSize(viewport)
    await expect(view.locator('.list')).toHaveCSS('padding-bottom', '0px')

    // Held sideways, the app keeps its size while something is typed.
    const width = () => page.locator('#app').evaluate((app) => app.clientWidth)
    const sideways = { width: viewport.height, height: viewport.width }
    await page.setViewportSize(sideways)
    await expect.poll(width).toBeLessThan(sideways.width)
    const before = await width()
    await page.setViewportSize({ ...sideways, height: 180 })
    await expect(view.locator('.list')).not.toHaveCSS('padding-bottom', '0px')
    expect(await width()).toBe(before)
    await page.setViewportSize(viewport)

    await page.context().setOffline(true)
    await tap(view, '杭州市')
    await expect(view.getByText('内容没有加载出来')).toBeVisible()
    await page.context().setOffline(false)
    await expect(view.getByText('钱塘月')).toBeVisible()

    // A reload adds nothing to the way out of the app.
    const entries = await page.evaluate(() => history.length)
    await phone.reload()
    await view.getByText('钱塘月').click()
    expect(await page.evaluate(() => history.length)).toBe(entries)
  })
})

test.describe('a phone that turns', () => {
  const { userAgent, viewport, isMobile } = devices['Pixel 7']
  test.use({ userAgent, viewport, isMobile })

  test('has banners as wide as the app', async ({ page, phone, view }) => {
    await phone.signIn()
    await phone.open()
    const banner = view.locator('.van-swipe-item').first()
    const widths = () =>
      banner.evaluate((item) => [item.clientWidth, document.getElementById('app')!.clientWidth])
    await expect.poll(widths).toEqual([viewport.width, viewport.width])
    await page.setViewportSize({ width: viewport.height, height: viewport.width })
    await expect.poll(widths).toEqual([255, 255])
  })
})
