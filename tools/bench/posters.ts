import { takeLessonToday, workOutToday } from '../../sandbox/control/posters/day.ts'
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
      .locator('.page:not([inert]) img')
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

export default {
  async posterToPng(newPhone) {
    workOutToday(0)
    workOutToday(2)
    const lesson = `/subPackages/share/index1?id=${takeLessonToday().number}&type=5`
    return {
      'a day of three entries (target 1500)': await timeToSave(
        newPhone,
        '/subPackages/share/index',
      ),
      "a lesson's first poster (target 1500)": await timeToSave(newPhone, lesson),
      'its last, with the brush font (target 1500)': await timeToSave(newPhone, lesson, 4),
    }
  },
} satisfies Measurements
