import { links } from '../../links'

export const controls = [
  links({
    运动后发动态: 'subPackages/community/release_sport',
    地点列表: 'subPackages/community/addMap',
  }),
]
