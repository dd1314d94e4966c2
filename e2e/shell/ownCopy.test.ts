import { cp, mkdtemp, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises'
import { join, relative } from 'node:path'
import type { Page } from '@playwright/test'
import { startSandbox, type Sandbox } from '../../sandbox/server.ts'
import { signInNewcomer } from '../orders/newcomer.ts'
import { expect, tap, test as withPhone } from '../phone.ts'

/** The app lies in a folder of its own, into which a new build can be put. */
const test = withPhone.extend<object, { folder: string; sandbox: Sandbox }>({
  folder: [
    async ({}, use) => {
      const folder = await mkdtemp(join('node_modules', '.cache', 'deployed-'))
      await cp(process.env.DIST!, folder, { recursive: true })
      await use(folder)
      await rm(folder, { recursive: true })
    },
    { scope: 'worker' },
  ],
  sandbox: [
    async ({ folder }, use) => {
      const sandbox = await startSandbox({ app: relative('', folder), sketches: true })
      await use(sandbox)
      await sandbox.close()
    },
    { scope: 'worker' },
  ],
})
test.use({ serviceWorkers: 'allow' })
test.describe.configure({ timeout: 120_000 })

/** What another build would put there: the same app under other names, and nothing of the old one. */
async function deployAnother(folder: string, title: string) {
  const files = (await readdir(folder, { recursive: true, withFileTypes: true })).filter((file) =>
    file.isFile(),
  )
  const mark = title.at(-1)!
  // Some have the mark there already.
  const another = (letter: string) => (letter === mark ? 'e' : mark)
  const anotherHash = (text: string) =>
    text
      .replace(/(?<=-[\w-]{7})[\w-](?=\.(js|css)\b)/g, another)
      .replace(/(?<=pack-|"(?:version|name)":")[0-9a-f]/g, another)
  await Promise.all(
    files.map(async ({ name, parentPath }) => {
      const path = join(parentPath, name)
      if (/\.(js|css|html|json)$/.test(name)) {
        const text = anotherHash(await readFile(path, 'utf8'))
        await writeFile(path, text.replace(/<title>.*?</, `<title>${title}<`))
      }
      await rename(path, join(parentPath, anotherHash(name)))
    }),
  )
}

/** Where all cores are busy, that takes a while. */
const isStored = (page: Page) =>
  page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated', undefined, {
    timeout: 60_000,
  })

test('after one visit the app starts without a network, and opens any page', async ({
  page,
  phone,
  view,
}) => {
  const { number } = (await signInNewcomer(phone))('上门增肌力量', 'ready')
  await phone.open(`/subPackages/order/doorDetail?orderNumber=${number}`)
  await expect(view.getByRole('button', { name: '紧急求助' })).toBeVisible()
  await isStored(page)

  await page.context().setOffline(true)
  await tap(view, '紧急求助')
  await tap(view, '呼叫110报警')
  await expect(view.getByText('确认要进行报警吗？')).toBeVisible()

  await phone.open()
  await expect(view.getByRole('button', { name: '重新加载' })).toBeVisible()
  await phone.follow('/subPackages/order/order')
  await expect.poll(phone.stack).toContain('subPackages/order/order')
})

test('a new build leaves the running app whole, and is what the next start takes', async ({
  folder,
  page,
  phone,
}) => {
  await phone.signIn()
  await phone.open()
  await isStored(page)
  await deployAnother(folder, 'Sorvek 2')
  await page.evaluate(async () => (await navigator.serviceWorker.ready).update())
  const titleOfStored = () =>
    page.evaluate(async () => (await (await caches.match('/'))!.text()).match(/<title>(.*?)</)![1])
  await expect.poll(titleOfStored, { timeout: 60_000 }).toBe('Sorvek 2')

  await phone.follow('/subPackages/order/order')
  await expect.poll(phone.stack).toContain('subPackages/order/order')
  await expect(page).toHaveTitle('Sorvek')

  await page.context().setOffline(true)
  await phone.open()
  await expect(page).toHaveTitle('Sorvek 2')
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})
