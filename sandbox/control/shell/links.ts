import { links } from '../../links'

export const controls = [
  links({
    启动广告: 'subPackages/login/adv',
    隐私授权: 'subPackages/login/poupIndex/poupIndex',
    '产品介绍（无内容）': 'subPackages/mine/setup/about/introduce',
    在线客服: 'subPackages/serve/service',
  }),
]
