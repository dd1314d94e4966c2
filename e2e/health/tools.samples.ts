import type { Samples } from '../samples.ts'

export default {
  'subPackages/selfCourse/calculator': () => ({ type: 5 }),
} satisfies Samples
