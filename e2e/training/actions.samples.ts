import { actionDetail, actionOf } from '../../sandbox/world/training/actions.ts'
import type { Samples } from '../samples.ts'

const { id, name, video: src, explainAudio } = actionDetail(actionOf('squat'))

export default {
  'subPackages/action/detail': () => ({ id }),
  'subPackages/action/videoPlay': () => ({ src, name, explainAudio }),
  'subPackages/action/video': () => ({ src, name, explainAudio }),
  'subPackages/train/action': () => ({ index: 0 }),
} satisfies Samples
