import type { Samples } from '../samples.ts'

export default {
  'subPackages/sport/todayData': () => ({ type: 4 }),
} satisfies Samples
