/**
 * The areas in the order in which the frame lists them, each with its title and the pages on which
 * its controls come first: those whose route, less "subPackages/", begins with one of the words.
 */
export const areas = {
  phone: ['手机', ''],
  world: ['世界', ''],
  shell: ['应用', 'pages/webView serve/ login/guide login/adv mine/setup/about'],
  account: ['账号', 'login/ mine/setup/ mine/authen'],
  booking: ['约课', 'pages/coach coachOrUser/ course/ order/orders/'],
  orders: ['订单', 'pages/coach order/ Private/ pay/paySuccess'],
  pay: ['支付', 'pay/'],
  safety: ['安全', 'securityCenter/ order/page110 order/police order/report order/doorDetail'],
  messages: ['消息', 'pages/message message/ im/'],
  sport: ['运动', 'pages/index sport/'],
  training: ['训练', 'pages/index train/ action/'],
  live: ['直播', 'live/ order/classroom'],
  community: ['社区', 'pages/community community/'],
  matching: ['搭子', 'pages/community match/'],
  notes: ['动动', 'dd/'],
  diet: ['饮食', 'food/ components/my-search'],
  health: ['健康', 'AI/ selfCourse/ login/searchDevice mine/body mine/bmi mine/figure'],
  posters: ['海报', 'share/ sport/shareVue'],
  mine: [
    '我的',
    'pages/mine mine/coach mine/fitnessList mine/info/ mine/userInfo mine/siderBar/ questionnaire/',
  ],
  wallet: [
    '钱包',
    'mine/wallet/ mine/euro mine/card/ cards/ mine/siderBar/myInvoice mine/siderBar/invoice',
  ],
  rewards: [
    '奖励',
    'power/ level/ coupon/ vips/ match/vips energyStore/ mine/achievement/ mine/siderBar/myPrize',
  ],
} satisfies Record<string, [title: string, pages: string]>

export type Area = keyof typeof areas

export const concerns = (area: Area, route: string) =>
  areas[area][1]
    .split(' ')
    .some((start) => start && route.replace(/^subPackages\//, '').startsWith(start))
