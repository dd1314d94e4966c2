import { postCategory } from '../../src/api/community'
import { post } from '../../sandbox/control/community/people.ts'
import { kilobytes, type Measurements } from '../slowPhone.ts'

export default {
  async videos(newPhone) {
    const clips = ['run-1', 'yoga-1', 'dance-1'].map((name) => `/files/world/clips/${name}.mp4`)
    const posts = Array.from({ length: 105 }, (_, i) =>
      post({
        category: postCategory.video,
        content: `第${104 - i}段`,
        list: [clips[i % clips.length]],
      }),
    )
    const { page, devtools, open } = await newPhone({ motion: true })
    await open(`/subPackages/community/videoLook?id=${posts.at(-1)!.id}&type=0`)
    await page.locator('#splash').waitFor({ state: 'detached' })

    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
      devtools.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 187, y }] : [] })
    /** Waits until the video plays, and the next one is there to be swiped to. */
    async function watch(number: number) {
      const screen = page.getByRole('article').filter({ hasText: `第${number}段` })
      await screen.locator('[role=slider][aria-valuemax="6"]').waitFor()
      await page.getByText(`第${number + 1}段`).waitFor({ state: 'attached' })
    }
    async function memory() {
      await devtools.send('HeapProfiler.collectGarbage')
      const { usedSize } = await devtools.send('Runtime.getHeapUsage')
      const { nodes } = await devtools.send('Memory.getDOMCounters')
      return `${kilobytes(usedSize)}, ${nodes} nodes`
    }

    const found: Record<string, string> = {}
    let players = 0
    await watch(0)
    for (let swiped = 1; swiped <= 100; swiped++) {
      await touch('touchStart', 550)
      for (const y of [500, 400, 300]) await touch('touchMove', y)
      await touch('touchEnd')
      await watch(swiped)
      players = Math.max(players, await page.locator('video[src]').count())
      if ([20, 60, 100].includes(swiped)) found[`memory after ${swiped} videos`] = await memory()
    }
    return { ...found, 'players that held a source, at most': String(players) }
  },
} satisfies Measurements
