import { links } from '../../links'
import { protocolList } from '../../world/account/protocols'

export const controls = [
  links({
    旧版登录: 'subPackages/login/login',
    输入验证码: 'subPackages/login/code',
    性别与目标: 'subPackages/login/age',
    填写邀请码: 'subPackages/login/invit',
    协议: ['subPackages/login/agreement', () => ({ type: protocolList()[0].id })],
  }),
]
