import type { Samples } from '../samples.ts'

export default {
  'subPackages/sport/setMusic': () => ({ type: 1, moveType: 1 }),
  'subPackages/sport/sportsHomepage': () => ({ type: 1 }),
} satisfies Samples
