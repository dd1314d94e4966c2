import { takeLessonToday, workOutToday } from '../../sandbox/control/posters/day.ts'
import { ride, outdoorRun } from '../../src/api/sports.ts'
import { median, ms, type Measurements, type SlowPhone } from '../slowPhone.ts'

/** From the first tap on a new phone until the picture is in the album. */
async function timeToSave(newPhone: () => Promise<SlowPhone>, link: string, swipes = 0) {
  const runs: number[] = []
  for (let run = 0; run < 3; run++) {
    const { page, open } = await newPhone()
    await open(link)
    await page.getByText('增肌力量私教').first().waitFor()
    await page.locator('#splash').waitFor({ state: 'detached' })
    for (let swipe = 0; swipe < swipes; swipe++) await page.getByRole('group').press('ArrowRight')
    await page
      .locator('.page:not([aria-hidden]) img')
      .evaluateAll((pictures: HTMLImageElement[]) =>
        Promise.all(pictures.map((one) => one.decode())),
      )
    runs.push(
      await page.getByRole('button', { name: '保存到手机' }).evaluate(async (item: HTMLElement) => {
        const since = performance.now()
        item.click()
        while (!window.device.log.some(({ what }) => what === 'savedPicture')) {
          await new Promise((resolve) => setTimeout(resolve, 10))
        }
        return performance.now() - since
      }),
    )
    await page.close()
  }
  return ms(median(runs))
}

/** From the tap until the poster of a badge is shown. */
async function timeToBoast(newPhone: () => Promise<SlowPhone>) {
  const runs: number[] = []
  for (let run = 0; run < 3; run++) {
    const { page, open } = await newPhone()
    await open('/subPackages/mine/achievement/detail?title=追风跑者&id=run-1-1')
    await page.locator('#splash').waitFor({ state: 'detached' })
    await page.waitForLoadState('networkidle')
    runs.push(
      await page.getByRole('button', { name: '炫耀一下' }).evaluate(async (item: HTMLElement) => {
        const since = performance.now()
        item.click()
        while (!document.querySelector('img[src^="blob:"]')) {
          await new Promise((resolve) => setTimeout(resolve, 10))
        }
        return performance.now() - since
      }),
    )
    await page.close()
  }
  return ms(median(runs))
}

export default {
  async posterToPng(newPhone) {
    workOutToday(outdoorRun.projectType)
    workOutToday(ride.projectType)
    const lesson = `/subPackages/share/index1?id=${takeLessonToday().number}&type=5`
    return {
      'a day of three entries (target 1500)': await timeToSave(
        newPhone,
        '/subPackages/share/index',
      ),
      "a lesson's first poster (target 1500)": await timeToSave(newPhone, lesson),
      'its last, with the brush font (target 1500)': await timeToSave(newPhone, lesson, 4),
      "a badge's poster (target 1500)": await timeToBoast(newPhone),
    }
  },
} satisfies Measurements
