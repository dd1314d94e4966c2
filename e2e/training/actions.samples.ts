import { actionDetail, actionOf } from '../../sandbox/world/training/actions.ts'
import { over, type Samples } from '../samples.ts'

const { id, name, video: src, explainAudio } = actionDetail(actionOf('squat'))

export default {
  'subPackages/action/detail': () => ({ id }),
  'subPackages/action/videoPlay': () => ({ src, name, explainAudio }),
  'subPackages/action/video': () => ({ src, name, explainAudio }),
  'subPackages/train/action': () => over('subPackages/train/add', { query: { index: 0 } }),
} satisfies Samples
