import { courseDetail, receiveOrderCourseList } from '../../src/api/booking.ts'
import { coachClick } from '../../src/api/common.ts'
import { demoUser, userWith } from '../../sandbox/world/account/accounts.ts'
import { doubleTap } from '../finger.ts'
import { hold } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

test.describe('on a slow network', () => {
  test.beforeEach(async ({ phone, view }) => {
    await phone.signIn()
    await phone.open()
    await view.getByRole('article').filter({ hasText: '沈若溪' }).getByText('去下单').click()
    await expect(view.getByText('确认下单')).toBeEnabled()
  })

  test("nothing is sold until the tab's own courses have come", async ({ phone, view }) => {
    control.next(receiveOrderCourseList, { wait: 1500 })
    const tab = view.getByRole('tab', { name: '教练到家' })
    await tab.hover()
    const place = await tab.boundingBox()
    await tab.click()
    expect(await view.getByText('确认下单').isDisabled()).toBe(true)
    expect((await tab.boundingBox())!.y).toBeCloseTo(place!.y, 0)
    await tap(view, '确认下单')
    await expect.poll(phone.stack).toContain('subPackages/coachOrUser/freeCreateOrder')
  })

  test('what was confirmed is ordered, whatever is tapped after', async ({ page, phone, view }) => {
    const letGo = await hold(page, courseDetail)
    await view.getByRole('tab', { name: '教练到家' }).click()
    await tap(view, '确认下单')
    await expect(view.getByText('确认下单')).toHaveAttribute('aria-busy', 'true')
    await view.getByRole('tab', { name: '自由教练' }).click()
    letGo()
    await expect.poll(phone.stack).toContain('subPackages/coachOrUser/freeCreateOrder')
  })

  test('both taps of a double tap are counted, and order once', async ({ page, phone, view }) => {
    const counted: unknown[] = []
    page.on('request', (request) => {
      if (request.url().includes(coachClick.path)) counted.push(request.postDataJSON().code)
    })
    const letGo = await hold(page, courseDetail)
    await view.getByRole('tab', { name: '教练到家' }).click()
    await doubleTap(view.getByText('确认下单'))
    letGo()
    await expect.poll(phone.stack).toContain('subPackages/coachOrUser/freeCreateOrder')
    expect(counted).toEqual(['booked_coach_order', 'booked_coach_order'])
  })

  test('a sheet that was closed meanwhile orders nothing', async ({ page, phone, view }) => {
    const letGo = await hold(page, courseDetail)
    const reply = page.waitForResponse((response) => response.url().includes(courseDetail.path))
    await view.getByRole('tab', { name: '教练到家' }).click()
    await tap(view, '确认下单')
    await view.locator('.van-overlay').click({ position: { x: 180, y: 60 } })
    letGo()
    await reply
    await page.waitForTimeout(500)
    expect(await phone.stack()).toEqual(['pages/coach/index'])
  })
})

test('the first booking shows that the sheet is on its way', async ({ page, phone, view }) => {
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  await page.route('**/assets/my-course-*.js', (route) => arrived.then(() => route.fallback()))
  await phone.signIn()
  await phone.open()
  const book = view.getByText('去下单').first()
  await book.click()
  await expect(book).toHaveAttribute('aria-busy', 'true')
  arrive()
  await expect(view.getByText('确认下单')).toBeVisible()
  await expect(book).not.toHaveAttribute('aria-busy')
})

test('a minor who has just signed in is kept from booking', async ({ page, phone, view }) => {
  await phone.signIn()
  // The login's reply says nothing of the mode.
  await phone.store({ userInfo: { user_id: demoUser.id } })
  userWith(demoUser.phone).isAdolescentModel = 1
  await phone.open()
  const block = page.getByRole('dialog').filter({ hasText: '青少年模式下，该内容不可访问' })
  await tap(block, '我知道了')
  await expect(view).toHaveAttribute('data-route', 'pages/index/index')
})
