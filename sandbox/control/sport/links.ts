import { links } from '../../links'

export const controls = [
  links({
    本周运动: ['subPackages/sport/todayData', () => ({ type: 1 })],
    今日运动示例: 'subPackages/sport/todaySport',
    旧版运动首页: 'subPackages/sport/sportsHomepage',
    跑步机示例: 'subPackages/sport/pbjData',
    分享页示例: 'subPackages/sport/shareVue',
    旧版发布运动: 'subPackages/sport/releaseSport',
    定位测试: 'subPackages/sport/demo',
    轨迹演示: 'subPackages/dingwei/index',
  }),
]
