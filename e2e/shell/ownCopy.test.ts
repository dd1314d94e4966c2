import { cp, mkdtemp, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises'
import { join, relative } from 'node:path'
import type { Page } from '@playwright/test'
import { newVersion } from '../../sandbox/control/shell/versions.ts'
import { startSandbox, type Sandbox } from '../../sandbox/server.ts'
import type { AppFiles } from '../../src/host/ownCopy/appFiles.ts'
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
  // No hash of a build has a dot: else a name could come back with what it stood for before.
  const mark = `.${title.at(-1)}`
  const anotherHash = (text: string) =>
    text
      .replace(/(?<=-[\w-]{8})(\.\d)?(?=\.(js|css)\b)/g, mark)
      .replace(/(?<=pack-|"(?:version|name)":")(\.\d)?(?=[0-9a-f])/g, mark)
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
async function expectWorker(page: Page, wanted: { active?: 'activated' }) {
  const devtools = await page.context().newCDPSession(page)
  let serving: string | undefined
  devtools.on('ServiceWorker.workerVersionUpdated', ({ versions }) => {
    serving = versions.find(({ status }) => status === 'activated')?.versionId ?? serving
  })
  await devtools.send('ServiceWorker.enable')
  const states = async () => {
    const [installing, waiting, active] = await page.evaluate(async () => {
      const worker = await navigator.serviceWorker.getRegistration()
      return [worker?.installing, worker?.waiting, worker?.active].map((it) => it?.state)
    })
    // An old worker that is watched, as here, doesn't end by itself, and holds up the new one.
    if (waiting && serving) await devtools.send('ServiceWorker.stopWorker', { versionId: serving })
    return { installing, waiting, active }
  }
  await expect.poll(states, { timeout: 60_000 }).toEqual(wanted)
}
const isStored = (page: Page) => expectWorker(page, { active: 'activated' })

const lookForNewer = (page: Page) =>
  page.evaluate(async () => (await navigator.serviceWorker.ready).update())

test('after one visit the app starts without a network, and opens any page', async ({
  folder,
  page,
  phone,
  view,
}) => {
  const { number } = (await signInNewcomer(phone))('上门增肌力量', 'ready')
  await phone.open('/pages/mine/mine')
  await expect.poll(() => phone.stored('ownPortrait')).toBeTruthy()
  await phone.follow(`/subPackages/order/doorDetail?orderNumber=${number}`)
  await expect(view.getByRole('button', { name: '紧急求助' })).toBeVisible()
  await isStored(page)

  // Pictures lie on the phone too, whatever the browser's own cache has kept.
  await (await page.context().newCDPSession(page)).send('Network.clearBrowserCache')
  await page.context().setOffline(true)
  await tap(view, '紧急求助')
  await tap(view, '呼叫110报警')
  await expect(view.getByText('确认要进行报警吗？')).toBeVisible()

  await phone.open()
  await expect(view.getByRole('button', { name: '重新加载' })).toBeVisible()
  for (const name of ['首页', '社区', '消息', '我的']) {
    const tab = view.getByRole('navigation').getByRole('button', { name })
    await tab.click()
    await expect(tab).toHaveAttribute('aria-current', 'page')
    const broken = () =>
      view
        .locator('img:visible')
        .evaluateAll((pictures: HTMLImageElement[]) =>
          pictures.filter(({ naturalWidth }) => !naturalWidth).map(({ src }) => src),
        )
    await expect.poll(broken).toEqual([])
  }
  await expect(view.getByAltText('头像')).toHaveAttribute('src', /^data:/)
  await phone.follow('/subPackages/order/order')
  await expect.poll(phone.stack).toContain('subPackages/order/order')

  // With the recipe in the README, the next look for a new version ends the deployment.
  await page.context().setOffline(false)
  const [, lastWorker] = (await readFile('README.md', 'utf8')).match(/```js\n(.*?)```/s)!
  const path = join(folder, 'worker.js')
  const worker = await readFile(path)
  await writeFile(path, lastWorker)
  await lookForNewer(page)
  await expectWorker(page, {})
  await expect.poll(() => page.evaluate(() => caches.has('app'))).toBe(false)
  await writeFile(path, worker)
})

test('a new build leaves the running app whole, and is what the next start takes', async ({
  folder,
  page,
  phone,
  sandbox,
}) => {
  await phone.signIn()
  await phone.open()
  await isStored(page)
  await deployAnother(folder, 'Sorvek 2')
  await lookForNewer(page)
  const titleOfStored = () =>
    page.evaluate(async () => (await (await caches.match('/'))!.text()).match(/<title>(.*?)</)![1])
  await expect.poll(titleOfStored, { timeout: 60_000 }).toBe('Sorvek 2')
  await isStored(page)

  await phone.follow('/subPackages/order/order')
  await expect.poll(phone.stack).toContain('subPackages/order/order')
  await expect(page).toHaveTitle('Sorvek')

  await page.context().setOffline(true)
  await phone.open()
  await expect(page).toHaveTitle('Sorvek 2')
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])

  // What the phone has lost, or the server has drawn anew, is there after a start with a network.
  const picture = '/files/sorvek/3.8.20/tabbar1.png'
  const code = await page.evaluate(async (drawn) => {
    await (await caches.open('pictures')).put(drawn, new Response('old'))
    const app = await caches.open('app')
    const { files } = (await (await app.match('/app-files.json'))!.json()) as AppFiles
    await app.delete(files.at(-1)!)
    return files.at(-1)!
  }, picture)
  const stored = (address: string) =>
    page.evaluate(async (url) => (await caches.match(url))?.text(), address)
  await page.context().setOffline(false)
  // The browser would show the picture from its memory.
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Network.setCacheDisabled', { cacheDisabled: true })
  await phone.open()
  await expect.poll(() => stored(code), { timeout: 60_000 }).toBeTruthy()
  expect(await stored(picture)).not.toBe('old')

  // A version that must be had can't be had yet, and not without a line either.
  newVersion({ isForced: true })
  await phone.comeBack()
  const upgrade = () => tap(page.locator('body'), '立即升级')
  await upgrade()
  await expect(page.getByText('新版本还在准备中，请稍后再试')).toBeVisible()
  await page.context().setOffline(true)
  await upgrade()
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await page.context().setOffline(false)

  // Where there is no room for it, it comes from the network.
  const { usage } = await page.evaluate(() => navigator.storage.estimate())
  const quotaSize = usage! + 1_000_000
  await devtools.send('Storage.overrideQuotaForOrigin', { origin: sandbox.url, quotaSize })
  await deployAnother(folder, 'Sorvek 3')
  await upgrade()
  await expect(page).toHaveTitle('Sorvek 3', { timeout: 60_000 })
})
