import { links } from '../../links'

export const controls = [
  links({
    我的收藏: 'subPackages/mine/siderBar/myCollection',
    训练后问卷: 'subPackages/questionnaire/questionnaire',
  }),
]
