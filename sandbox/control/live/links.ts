import { links } from '../../links'
import { allClasses } from '../../world/live/classes'

export const controls = [
  links({
    播放测试: 'subPackages/live/live/live',
    举报直播: [
      'subPackages/live/report/report',
      () => ({ type: 4, orderNumber: allClasses()[0].id }),
    ],
  }),
]
