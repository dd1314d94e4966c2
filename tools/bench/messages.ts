import { write } from '../../sandbox/control/messages/chat.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { framesWhileScrolling, median, ms, type Measurements } from '../slowPhone.ts'

const coach = coaches[5]
const lines = [
  '好的',
  '明天晚上七点可以吗？',
  '深蹲的时候膝盖不要内扣，重心放在脚掌中间，起来时呼气',
]

export default {
  async chat(newPhone) {
    const phone = await newPhone({ motion: true })
    const { page } = phone
    await phone.open(`/subPackages/im/imContent?userId=${coach.id}&conversationType=1`)
    await page.getByText('还没有消息').waitFor()
    await page.locator('#splash').waitFor({ state: 'detached' })
    for (let line = 0; line < 1000; line++) {
      const [from, to] = line % 2 ? [demoUser.id, coach.id] : [coach.id, demoUser.id]
      write('text', lines[line % lines.length], { from, to })
    }
    await page.getByRole('log').locator('li').nth(999).waitFor({ timeout: 300_000 })
    await page.waitForTimeout(3000)

    // From the key's press until the frame that shows its letter is drawn.
    const waits = await page.evaluateHandle(() => {
      const seen: number[] = []
      addEventListener('keydown', ({ timeStamp }) =>
        requestAnimationFrame(() => setTimeout(() => seen.push(performance.now() - timeStamp))),
      )
      return seen
    })
    const box = page.getByPlaceholder('请输入…')
    await box.pressSequentially('see you on thursday at seven, at the gym as always', {
      delay: 150,
    })
    const keystrokes = await waits.jsonValue()

    await page.getByRole('log').evaluate((list) => (list.scrollTop = -list.scrollHeight / 2))
    return {
      'frames a second with 1000 messages': String(await framesWhileScrolling(phone)),
      'a keystroke shows after': ms(median(keystrokes)),
      'the slowest keystroke': ms(Math.max(...keystrokes)),
    }
  },
} satisfies Measurements
