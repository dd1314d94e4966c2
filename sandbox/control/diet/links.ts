import { links } from '../../links'

export const controls = [
  links({
    旧版饮食首页: 'subPackages/food/index',
  }),
]
