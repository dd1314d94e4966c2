import { expect, test } from '../phone.ts'

test("the login's picture is asked for once, before the app has started", async ({
  page,
  phone,
}) => {
  const asked: string[] = []
  page.on('request', (request) => asked.push(request.url()))
  await page.route('**/assets/index-*.js', async (route) => {
    await expect.poll(() => asked.join()).toContain('login_box')
    await route.continue()
  })
  await phone.store({ oneOpen: true })
  await phone.open()
  await expect(page.getByRole('dialog', { name: '一键登录' })).toBeVisible()
  expect(new Set(asked.filter((url) => url.includes('login_box'))).size).toBe(1)
})

test('who is signed in loads nothing of the login', async ({ page, phone }) => {
  const asked: string[] = []
  page.on('request', (request) => asked.push(request.url()))
  await phone.signIn()
  await phone.open()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  expect(asked.join()).not.toMatch(/login_box|\/login-/)
})
