import { userWith } from '../../sandbox/world/account/accounts.ts'
import { publish, squareFeed } from '../../sandbox/world/community/posts.ts'
import { framesWhileScrolling, type Measurements } from '../slowPhone.ts'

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
} satisfies Measurements
