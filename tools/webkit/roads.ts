/**
 * Walks a few of the main roads in WebKit, the engine of every browser on an iPhone:
 * `npm run test:webkit`. `npm test` has Chromium only, which is quicker and tells more.
 */
import assert from 'node:assert/strict'
import { write } from '../../sandbox/control/messages/chat.ts'
import { startSandbox } from '../../sandbox/server.ts'
import { actionOf } from '../../sandbox/world/training/actions.ts'
import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { freshBuild } from '../freshBuild.ts'
import { firstRunDone } from '../signedIn.ts'
import { until, walk } from '../walk.ts'
import { openWebKit } from './driver.ts'

const sandbox = await startSandbox({ app: freshBuild() })
const web = await openWebKit()

/** In the page in sight, or above it. */
const inSight = 'not(ancestor-or-self::*[@inert or @aria-hidden="true"])'
const named = (name: string) =>
  `(normalize-space(.)='${name}' or starts-with(@aria-label, '${name}'))`
/** Of several with this name, the one on top. */
const button = (name: string) =>
  web.find(`(//*[(self::button or @role='button') and ${named(name)} and ${inSight}])[last()]`)
const tap = (name: string) => until(async () => web.click(await button(name)))
/** What it covers may have a button of the same name. */
const dialog = (name: string) =>
  web.find(`//*[contains(@role, 'dialog') and @aria-label='${name}' and ${inSight}]`)

const openLink = (link: string) =>
  web.run((address) => window.device.openLink(address), `sorvek:/${link}`)
const isOpen = (route: string) =>
  until(async () => {
    const shown = await web.run(
      () => document.querySelector<HTMLElement>('.page:not([aria-hidden])')?.dataset.route,
    )
    assert.equal(shown, route)
  })

const roads = {
  async 'one tap signs in'() {
    await web.goTo(sandbox.url)
    await web.run((stored) => {
      for (const [key, value] of Object.entries(stored))
        localStorage.setItem(`app:${key}`, JSON.stringify(value))
      localStorage.device = JSON.stringify({ platform: 'ios', permissionAnswer: 'allow' })
    }, firstRunDone)
    await web.goTo(sandbox.url)
    await dialog('一键登录')
    await tap('一键登录')
    await dialog('服务协议及隐私保护')
    await tap('同意')
    await isOpen('pages/coach/index')
    // Links open pages only for a user whose profile is there.
    await until(async () =>
      assert.ok(await web.run(() => JSON.parse(localStorage['app:userInfo']).sex)),
    )
  },

  async 'back closes one page after the other'() {
    await openLink('/subPackages/order/order')
    await isOpen('subPackages/order/order')
    await until(async () => web.click(await web.find(`(//*[@role='tab' and ${inSight}])[last()]`)))
    await openLink('/subPackages/mine/setup/index')
    await isOpen('subPackages/mine/setup/index')
    await web.back()
    await web.back()
    await isOpen('pages/coach/index')
  },

  async 'a chat stays at its newest message, and scrolls'() {
    const [{ id, name }] = coaches
    for (let line = 1; line <= 20; line++) write('text', `第${line}句`)
    await openLink(`/subPackages/im/imContent?userId=${id}&conversationType=1&name=${name}`)
    await isOpen('subPackages/im/imContent')
    await web.find(`//*[@role='log']//*[text()='第20句']`)
    write('text', '第21句')
    const list = () =>
      web.run(() => {
        const log = document.querySelector('.page:not([aria-hidden]) [role=log]')!
        const { bottom } = log.getBoundingClientRect()
        const last = log.querySelector('li:last-child')!
        return {
          last: last.textContent,
          isAtEnd: Math.abs(last.getBoundingClientRect().bottom - bottom) < 40,
          scrolls: log.scrollHeight > log.clientHeight + 100,
        }
      })
    await until(async () => {
      const { last, ...place } = await list()
      assert.match(last!, /第21句/)
      assert.deepEqual(place, { isAtEnd: true, scrolls: true })
    })
  },

  async 'a live room shows its newest lines'() {
    await openLink('/subPackages/live/index/index')
    await isOpen('subPackages/live/index/index')
    await tap('进入直播间')
    await isOpen('subPackages/live/living/living')
    await until(async () => {
      const rest = await web.run(() => {
        const log = document.querySelector('.page:not([aria-hidden]) [role=log]')!
        return log.textContent && log.scrollHeight - log.clientHeight - log.scrollTop
      })
      assert.ok(typeof rest === 'number' && rest < 40, `${rest} px below the view`)
    })
  },

  async 'a film shows its colours after a jump'() {
    const { id, video } = actionOf('squat')
    // It is drawn when it is first asked for, which can take longer than the page is waited for.
    await (await fetch(sandbox.url + video)).arrayBuffer()
    await openLink(`/subPackages/action/detail?id=${id}`)
    await isOpen('subPackages/action/detail')
    const corner = () =>
      until(() =>
        web.run(() => {
          const video = document.querySelector<HTMLVideoElement>('.page:not([aria-hidden]) video')!
          if (video.seeking || video.readyState < 2)
            throw new Error(
              `${video.currentTime} of ${video.duration} s, state ${video.readyState}, seeking ${video.seeking}`,
            )
          const brush = new OffscreenCanvas(1, 1).getContext('2d')!
          brush.drawImage(video, 0, 0, 1, 1, 0, 0, 1, 1)
          const color = [...brush.getImageData(0, 0, 1, 1).data]
          if (!color[3]) throw new Error('Nothing is drawn yet')
          return color
        }),
      )
    const before = await corner()
    await web.run(() => {
      const video = document.querySelector<HTMLVideoElement>('.page:not([aria-hidden]) video')!
      video.currentTime = video.duration * 0.6
    })
    const after = await corner()
    const isAlike = after.every((value, channel) => Math.abs(value - before[channel]) < 12)
    assert.ok(isAlike, `It was ${before}, and is ${after}`)
  },
}

const failed = await walk(roads, async () => Buffer.from(await web.picture(), 'base64'))
await web.close()
await sandbox.close()
process.exit(failed)
