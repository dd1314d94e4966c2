import type { Samples } from '../samples.ts'

export default {
  'subPackages/mine/achievement/detail': () => ({ title: '追风跑者', id: 'run-3-10' }),
} satisfies Samples
