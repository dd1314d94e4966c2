import { links } from '../../links'
import { actionDetail, actionOf } from '../../world/training/actions'

function squat() {
  const { name, video, explainAudio } = actionDetail(actionOf('squat'))
  return { name, src: video, explainAudio }
}

export const controls = [
  links({
    动作讲解视频: ['subPackages/action/video', squat],
  }),
]
