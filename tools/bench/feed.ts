import { next } from '../../sandbox/control.ts'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { publish, squareFeed } from '../../sandbox/world/community/posts.ts'
import { likeInsert } from '../../src/api/community.ts'
import { framesWhileScrolling, median, ms, type Measurements } from '../slowPhone.ts'

const loaded = 1000

export default {
  async feed(newPhone) {
    const seeds = squareFeed(userWith().id)
    for (let i = 0; i < loaded; i++) {
      const seed = seeds[i % seeds.length]
      publish(seed.authorId, seed)
    }
    const phone = await newPhone()
    const { page, devtools } = phone
    await phone.open('/pages/community/index')
    await page.locator('#splash').waitFor({ state: 'detached' })
    const cards = page.locator('[role=tabpanel][aria-label=广场] article')
    const scrollTo = (share: number) =>
      page
        .locator('.page:not([aria-hidden]) .page-scroller')
        .evaluate((scroller, part) => scroller.scrollTo(0, scroller.scrollHeight * part), share)

    await cards.first().waitFor()
    const withOnePage = await framesWhileScrolling(phone)

    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
    for (let count = await cards.count(); count < loaded; count = await cards.count()) {
      await scrollTo(1)
      await cards.nth(count).waitFor({ state: 'attached' })
    }
    await scrollTo(0.5)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    return {
      'scrolling 20 posts': `${withOnePage} frames a second`,
      [`scrolling ${loaded} posts`]: `${await framesWhileScrolling(phone)} frames a second`,
    }
  },

  async heart(newPhone) {
    const { page, open, devtools } = await newPhone({ motion: true })
    const slowDown = (rate: number) => devtools.send('Emulation.setCPUThrottlingRate', { rate })
    await slowDown(1)
    await open('/pages/community/index')
    await page.locator('#splash').waitFor({ state: 'detached' })
    const hearts = page.getByRole('button', { name: '点赞', pressed: false })
    await hearts.nth(5).waitFor()
    await slowDown(4)

    // From the finger's lifting until the frame that shows the red heart is drawn.
    const waits = await page.evaluateHandle(() => {
      const seen: number[] = []
      addEventListener('pointerup', ({ target, timeStamp }) => {
        const heart = (target as Element).closest('button')!
        function look() {
          // Its picture, until the burst has arrived.
          const isDrawn = heart.querySelector('img')?.complete ?? true
          if (heart.ariaPressed === 'true' && isDrawn)
            setTimeout(() => seen.push(performance.now() - timeStamp))
          else requestAnimationFrame(look)
        }
        requestAnimationFrame(look)
      })
      return seen
    })
    next(likeInsert, { wait: 3000, times: 5 })
    for (let count = 0; count < 5; count++) {
      await hearts.first().click()
      await page.waitForTimeout(500)
    }
    const times = await waits.jsonValue()
    return {
      'a heart is red after': ms(median(times)),
      'the slowest heart': ms(Math.max(...times)),
    }
  },
} satisfies Measurements
