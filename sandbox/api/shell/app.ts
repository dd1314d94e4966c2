import { getcredential, systemTime } from '../../../src/api/common'
import { answer, refuse } from '../../answer'
import { issueCredential } from '../../storage'
import { timeText } from '../../world/state'

answer(systemTime, () => timeText(), { open: true })

/** Where the storage keeps what the app uploads under a label. */
const folders: Record<string, string> = {
  录音: 'lessons',
  动动录音: 'notes/voice',
  动动图片: 'notes/pictures',
  动动动态: 'notes/moods',
  修改头像: 'avatars',
  修改搭子背景: 'match/backgrounds',
  搭子个人照片: 'match/photos',
  举报图片: 'reports',
  社区图片: 'community/pictures',
  社区视频: 'community/videos',
  首页分享图片: 'share/home',
  分享图片: 'share/pictures',
  成就分享图片: 'share/achievements',
  运动分享: 'share/sport',
  课程封面: 'courses',
  户口本监护人页: 'refunds/household',
  出生证明: 'refunds/birth',
  其他关系证明材料: 'refunds/others',
}

answer(getcredential, ({ user, query: { objectname } }) => {
  if (!Object.hasOwn(folders, objectname)) refuse('暂不支持上传该类文件')
  return issueCredential(folders[objectname], user.id)
})
