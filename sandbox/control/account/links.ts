import { links } from '../../links'
import { protocolList } from '../../world/account/protocols'

export const controls = [
  links({
    旧版登录: 'subPackages/login/login',
    输入验证码: 'subPackages/login/code',
    性别与目标: 'subPackages/login/age',
    体脂秤推荐: ['subPackages/login/age', () => ({ scale: 1 })],
    设置页的邀请面板: ['subPackages/mine/setup/index', () => ({ invite: 1 })],
    填写邀请码: 'subPackages/login/invit',
    协议: ['subPackages/login/agreement', () => ({ type: protocolList()[0].id })],
  }),
]
