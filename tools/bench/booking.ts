import { framesWhileScrolling, type Measurements } from '../slowPhone.ts'

export default {
  async coaches(newPhone) {
    const phone = await newPhone({ motion: true })
    await phone.open()
    await phone.page.locator('#splash').waitFor({ state: 'detached' })
    await phone.page.waitForTimeout(3000)
    return { 'frames a second while the list scrolls': String(await framesWhileScrolling(phone)) }
  },
} satisfies Measurements
