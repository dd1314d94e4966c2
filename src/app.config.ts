/**
 * The one description of the app: every page with its title and window settings,
 * the tab bar, the entry page and the limits that the phone applies.
 */

/** Folder → page → title. The order is the order of the page list. */
const packages = {
  /** The five tab pages, the in-app web page and the food and action search page. */
  '': {
    'pages/coach/index': '',
    'pages/index/index': 'sorvek',
    'components/my-search/my-search': '搜索',
    'pages/community/index': '',
    'pages/message/message': '',
    'pages/mine/mine': '',
    'pages/webView/webview': '',
  },
  /**
   * Login, first-run guide and consent, agreement page, start-up advert, invitation code and
   * onboarding questionnaire; body-fat scale search and its pairing result pages.
   */
  'subPackages/login/': {
    login: '',
    age: '',
    other: '',
    code: '',
    searchDevice: '',
    successfully: '',
    error: '',
    agreement: '',
    guide: '',
    'poupIndex/poupIndex': '',
    adv: '',
    invit: '',
  },
  /** A map demonstration page that no page opens. */
  'subPackages/dingwei/': {
    index: '',
  },
  /**
   * Sport dashboard, statistics, records, ranking and targets; sport start, countdown, live
   * tracking outdoors and on the treadmill, summary, replay, music choice, sport posts and the
   * host page of the shared record; training-record cards of coach orders.
   */
  'subPackages/sport/': {
    todayData: '',
    index: '',
    cityRun: '',
    Dynamic: '',
    backwards: '',
    RealTime: '',
    demo: '',
    RealTreadmill: '',
    endInfo: '',
    hikingrunning: '',
    animation: '',
    addData: '',
    todaySport: '',
    hikingData: '',
    ranking: '',
    sportData: '',
    setMusic: '',
    targetSetting: '',
    targetTab: '',
    sportsHomepage: '',
    pbjData: '',
    shareVue: '',
    releaseSport: '',
    sportRecord: '',
  },
  /**
   * Training courses: list, detail, editor, action picker, music, schedule and plans,
   * follow-along player and finish report.
   */
  'subPackages/train/': {
    index: '训练课程',
    courseDetail: '课程详情',
    follow: '关注列表',
    joinSchedule: '课程详情',
    add: '自建课程',
    setMusic: '选择音乐',
    action: '动作库',
    schedule: '约日程',
    planCourse: '排课',
    addCourse: '选择课程',
    courseVideo: '课程训练',
    courseEnd: '课程训练',
  },
  /** User-right purchase: the drift-note right, the coach-booking right and its invitation page. */
  'subPackages/vips/': {
    index: '动动特权',
    courseVip: '约教练特权',
    invit: '约教练邀请',
  },
  /** Drift notes. */
  'subPackages/dd/': {
    index: '动动',
    select: '筛选',
    imContent: '动动聊天',
    myHome: '我的动动',
    fans: '关注',
    likes: '喜欢',
    look: '被关注',
    add: '发布',
  },
  /** Diet records and the food library with search, detail and compare. */
  'subPackages/food/': {
    index: '饮食',
    detail: '',
    addFood: '',
    searchFood: '',
    foodDetail: '',
    searchFoodDetail: '',
    foodCompare: '',
    foodCompareDetail: '',
  },
  /** Chat and chat settings. */
  'subPackages/im/': {
    imContent: '',
    getSet: '',
  },
  /** Action library, action detail and action videos. */
  'subPackages/action/': {
    list: '',
    detail: '',
    videoPlay: '',
    video: '',
  },
  /** Live list, live player, replay, reservation, live room and live report. */
  'subPackages/live/': {
    'index/index': '直播首页',
    'live/live': '直播',
    'playback/playback': '直播回放',
    'make/make': '预约',
    'living/living': '直播中',
    'report/report': '举报',
  },
  /**
   * Publishing, circles, location picker, search, post detail, vertical video feed and post
   * report.
   */
  'subPackages/community/': {
    release_img: '',
    release_img_p: '',
    myPartner: '',
    partnerMes: '',
    addActivity: '',
    partnerMement: '',
    groupMembers: '',
    release_video: '',
    release_sport: '',
    addMap: '',
    search: '',
    trends_img: '',
    videoLook: '',
    reportSq: '',
  },
  /**
   * Coach and user homepages, coach list, gallery, evaluations, order creation, settings for
   * another user, gym and room pickers, time slots and city list.
   */
  'subPackages/coachOrUser/': {
    detail: '',
    coachList: '',
    userInfo: '',
    picture: '教练图册',
    evaluate: '服务评价',
    freeCreateOrder: '',
    getSet: '',
    addName: '',
    gymCreateOrder: '',
    addgym: '',
    addroom: '',
    bookTime1: '',
    cityList: '城市选择',
  },
  /** Checkout and pay success. */
  'subPackages/pay/': {
    pay: '',
    paySuccess: '',
  },
  /**
   * Booking forms with the blocked-coach picker, the post-payment reminder, order lists and
   * details, refunds, tips, cancellation, evaluation, complaints and gym vouchers; health
   * screening and its results, training advice, body records, one-key alarm, police information,
   * stopwatch and fitness profile; the online classroom.
   */
  'subPackages/order/': {
    'orders/door': '预约下单',
    tipShowView: '温馨提示',
    'orders/online': '预约下单',
    'orders/field': '预约下单',
    'orders/coachList': '屏蔽教练',
    order: '我的订单',
    doorDetail: '上门订单',
    siteDetail: '自由教练订单',
    PrivateDetail: '私课',
    classroom: '开始上课',
    onlineDetail: '线上私教',
    suggestIndex: '训练建议',
    bodyMsg: '身体数据',
    refundDetail: '退款订单',
    progressDetail: '进度详情',
    reward: '服务打赏',
    cancelOrder: '取消订单',
    calloff: '举报',
    evaluate: '服务评价',
    viewEvaluate: '查看评价',
    page110: '紧急求助',
    police: '',
    report: '举报',
    evaluation: '健康筛查',
    evaluation1: '健康筛查',
    'lookResult/evaluation': '健康筛查',
    'lookResult/evaluation1': '健康筛查',
    vouchers: '健身房入场券',
    stopwatch: '秒表',
    orderPersonInfo: '个人信息',
    getPersonInfo: '个人信息',
  },
  /** Safety centre, safety articles and complaint. */
  'subPackages/securityCenter/': {
    index: '安全专栏',
    'article/list': '安全专栏',
    'article/details': '安全专栏',
    report: '举报',
  },
  /**
   * Coach binding, the user's homepage, profile, follows, QR code, prizes, collections, coaches,
   * training records, help, feedback, report progress and achievements; count cards, invoices,
   * coins, wallet, withdrawal and the minors' recharge refund; real-name authentication and the
   * settings pages; body pages.
   */
  'subPackages/mine/': {
    coach: '确认绑定教练',
    fitnessList: '总数据',
    userInfo: '个人主页',
    'info/addName': '昵称',
    'info/addIntro': '简介',
    'info/gzList': '我的关注',
    'info/fsList': '我的粉丝',
    'info/myCode': '我的二维码',
    'siderBar/setInfo': '个人资料',
    'card/card': '我的卡包',
    'card/cardDetail': '卡详情',
    'card/use': '使用记录',
    'card/mall': '商城',
    'card/mallDetail': '详情',
    'siderBar/myPrize': '我的奖品',
    'siderBar/myPrizeDetail': '奖品详情',
    'siderBar/myPrizeExchangeThing': '立即兑奖',
    'siderBar/myCollection': '我的收藏',
    'siderBar/myCoach': '我的教练',
    'siderBar/trainList': '训练记录',
    'siderBar/helpIndex': '帮助中心',
    'siderBar/helpDetail': '常见问题',
    'siderBar/addMsg': '意见反馈',
    'siderBar/msgList': '反馈记录',
    'siderBar/msgDetail': '反馈记录',
    'siderBar/handle': '处理进度',
    'siderBar/handleDetail': '进度详情',
    'siderBar/myInvoice': '我的发票',
    'siderBar/invoiceSuccess': '开具成功',
    'siderBar/invoiceDetail': '查看发票',
    'siderBar/addInvoice': '开具发票',
    authen: '',
    body: '',
    'setup/index': '',
    'setup/address/addAddress': '',
    'setup/address/address': '',
    'setup/account/index': '',
    'setup/account/logout': '',
    'setup/phone/index': '',
    'setup/phone/oldPhone': '',
    'setup/phone/newPhone': '',
    'setup/contacts/contacts': '',
    'setup/withdrawPassword/index': '',
    'setup/withdrawPassword/forgetValidate': '',
    'setup/withdrawPassword/setPassword': '',
    'setup/withdrawPassword/pswValidate': '',
    'setup/minors/newPsw': '',
    'setup/minors/index': '',
    'setup/minors/forgetPswPhone': '',
    'setup/minors/forgetPhoneV': '',
    euro: '我的欧币',
    'setup/blacklist/blacklist': '',
    'setup/blacklist/blockList': '',
    'setup/protocol/list': '',
    'setup/protocol/detail': '',
    'setup/about/index': '',
    'setup/about/introduce': '',
    'setup/about/version': '',
    'setup/about/versionDetail': '',
    euroDetail: 'S币明细',
    'wallet/index': '我的钱包',
    'wallet/withdrawal': '提现',
    'wallet/withdrawalIndex': '提现',
    'wallet/account': '管理账户',
    'wallet/code': '解绑验证码',
    'wallet/psw': '请输入提现密码',
    'wallet/result': '提现',
    'wallet/record': '提现记录',
    'wallet/refund/index': '未成年充值退款申请',
    'wallet/refund/relationship': '上传监护人关系证明',
    'wallet/refund/prove': '证明',
    'wallet/refund/order': '选择订单日期范围',
    'wallet/refund/mode': '未成年充值退款申请',
    'wallet/refund/code': '未成年充值退款申请',
    'wallet/refund/schedule': '未成年充值退款进度',
    bmi: 'bmi',
    figure: 'bmi',
    'achievement/index': '我的成就',
    'achievement/detail': '成就详情',
  },
  /**
   * Energy centre, sign-in calendar, energy ledger, rules page, scratch card, lottery and lottery
   * rules.
   */
  'subPackages/power/': {
    index: '能量首页',
    calendar: '签到日历',
    detail: '能量明细',
    xieyi: '',
    scratch: '刮刮乐',
    lottery: '抽奖',
    lotteryRule: '抽奖规则',
  },
  /** Levels, level rules and the city experience ranking. */
  'subPackages/level/': {
    index: '等级首页',
    remark: '等级规则介绍',
    rank: '经验值排行',
  },
  /** The customer-service page. */
  'subPackages/serve/': {
    service: '联系客服',
  },
  /** Course detail. */
  'subPackages/course/': {
    courseDetail: '',
  },
  /** Coupon picker, my coupons, coupon history and two web pages for banner links. */
  'subPackages/coupon/': {
    couponList: '',
    quan: '',
    history: '',
    webView: '',
    webguide: '',
  },
  /** Count-card picker, card mall, card purchase and my cards. */
  'subPackages/cards/': {
    list: '',
    mall: '',
    mallDetail: '',
    card: '',
  },
  /**
   * Notice lists and details, coach-binding notices, post audit, likes, fans, comments and weekly
   * reports.
   */
  'subPackages/message/': {
    detail: '',
    content: '',
    coach: '',
    auditing: '',
    like: '',
    fans: '',
    comment: '',
    week: '',
    weekLook: '',
  },
  /**
   * Energy store: products, product detail, order, result, order list, order detail and shipment
   * tracking.
   */
  'subPackages/energyStore/': {
    productList: '',
    productDetail: '',
    energyOrder: '',
    exchangeResult: '',
    order: '',
    orderDetail: '',
    routeMes: '',
  },
  /** Share posters. */
  'subPackages/share/': {
    index: '',
    index1: '',
  },
  /** Lesson packages and their class records. */
  'subPackages/Private/': {
    index: '',
    Records: '',
  },
  /** Health tools, body-data report and calculators. */
  'subPackages/selfCourse/': {
    tool: '',
    bodyData: '身体数据报告',
    calculator: '',
  },
  /** The AI assistant. */
  'subPackages/AI/': {
    index: '',
  },
  /** Partner matching. */
  'subPackages/match/': {
    setInfo: '',
    setPreference: '',
    match: '',
    personHome: '',
    reportSq: '',
    myHome: '',
    like: '',
    likeMe: '',
    look: '',
    vips: '',
    space: '',
    addTarget: '',
  },
  /** The feedback questionnaire. */
  'subPackages/questionnaire/': {
    questionnaire: '',
  },
} as const

type Packages = typeof packages

/** The address of a page without its leading "/". Every page of the app, and nothing else. */
export type Route = {
  [Folder in keyof Packages]: `${Folder}${keyof Packages[Folder] & string}`
}[keyof Packages]

/** The tab pages from left to right. */
export const tabs = [
  'pages/index/index',
  'pages/community/index',
  'pages/coach/index',
  'pages/message/message',
  'pages/mine/mine',
] as const satisfies Route[]

export type TabRoute = (typeof tabs)[number]

export const isTab = (route: Route): route is TabRoute => (tabs as readonly Route[]).includes(route)

export interface WindowSettings {
  /** The phone draws a top bar with the page's title. Elsewhere pages draw their own. */
  systemBar: boolean
  /** Pulling the page down calls its refresh handler. */
  pullDownRefresh: boolean
  /** The page gives way elastically at its ends (iOS). */
  bounce: boolean
  scrollIndicator: boolean
  /** Colour of the status bar's text. */
  barText: 'black' | 'white'
  /** The soft keyboard shrinks the page, or pushes it up to the focus, as it does by default. */
  keyboard: 'default' | 'adjustResize' | 'adjustPan'
  /** The bar with "done" above the soft keyboard (iOS). */
  keyboardAccessory: boolean
  /** A swipe from the left edge closes the page (iOS). */
  swipeBack: boolean
  /** The page may turn the phone to landscape. */
  turns: boolean
  background: string
}

export interface PageConfig {
  route: Route
  title: string
  /** Reached by switching tabs or by relaunch, never pushed. */
  isTabBar: boolean
  /** The system's back leaves the app. */
  isQuit: boolean
  /** Full-screen pages drawn by the phone itself rather than in a web view. */
  isNative: boolean
  window: WindowSettings
}

const windowDefaults: WindowSettings = {
  systemBar: false,
  pullDownRefresh: false,
  bounce: false,
  scrollIndicator: true,
  barText: 'black',
  keyboard: 'default',
  keyboardAccessory: true,
  swipeBack: true,
  turns: false,
  background: 'var(--page)',
}

const nativePages: Route[] = [
  'subPackages/sport/cityRun',
  'subPackages/sport/RealTime',
  'subPackages/sport/endInfo',
  'subPackages/sport/animation',
  'subPackages/sport/demo',
  'subPackages/sport/sportsHomepage',
  'subPackages/action/video',
  'subPackages/live/living/living',
  'subPackages/live/playback/playback',
  'subPackages/order/classroom',
  'subPackages/live/live/live',
  'subPackages/community/videoLook',
]

/** What differs from the defaults, setting by setting. */
const windowExceptions: [Partial<WindowSettings>, Route[]][] = [
  [{ systemBar: true }, ['subPackages/serve/service']],
  [
    { pullDownRefresh: true },
    [
      'pages/coach/index',
      'subPackages/coachOrUser/coachList',
      'subPackages/order/order',
      'subPackages/energyStore/productList',
    ],
  ],
  [
    { bounce: true },
    ['pages/coach/index', 'subPackages/sport/sportRecord', 'subPackages/energyStore/productList'],
  ],
  [
    { scrollIndicator: false },
    [
      ...tabs,
      'subPackages/dd/imContent',
      'subPackages/im/imContent',
      'subPackages/live/index/index',
    ],
  ],
  [
    { barText: 'white' },
    [
      'subPackages/order/vouchers',
      'subPackages/share/index',
      'subPackages/share/index1',
      'subPackages/food/searchFood',
      'subPackages/food/searchFoodDetail',
      'subPackages/order/page110',
      'subPackages/mine/authen',
      'subPackages/level/index',
      'subPackages/coupon/webView',
      'subPackages/coupon/webguide',
    ],
  ],
  [
    { keyboard: 'adjustResize' },
    [
      'components/my-search/my-search',
      'subPackages/login/other',
      'subPackages/login/code',
      'subPackages/sport/targetTab',
      'subPackages/train/add',
      'subPackages/dd/index',
      'subPackages/dd/select',
      'subPackages/dd/imContent',
      'subPackages/dd/myHome',
      'subPackages/dd/fans',
      'subPackages/dd/likes',
      'subPackages/dd/look',
      'subPackages/dd/add',
      'subPackages/im/imContent',
      'subPackages/live/report/report',
      'subPackages/community/addActivity',
      'subPackages/community/reportSq',
      'subPackages/coachOrUser/freeCreateOrder',
      'subPackages/coachOrUser/getSet',
      'subPackages/coachOrUser/addName',
      'subPackages/coachOrUser/gymCreateOrder',
      'subPackages/coachOrUser/addgym',
      'subPackages/coachOrUser/addroom',
      'subPackages/coachOrUser/cityList',
      'subPackages/order/evaluate',
      'subPackages/order/evaluation',
      'subPackages/order/report',
      'subPackages/order/orderPersonInfo',
      'subPackages/mine/info/addName',
      'subPackages/mine/info/addIntro',
      'subPackages/mine/authen',
      'subPackages/mine/wallet/refund/index',
      'subPackages/selfCourse/calculator',
      'subPackages/match/setInfo',
      'subPackages/match/reportSq',
      'subPackages/match/addTarget',
      'subPackages/securityCenter/report',
    ],
  ],
  [
    { keyboard: 'adjustPan' },
    [
      'subPackages/community/release_img_p',
      'subPackages/community/trends_img',
      'subPackages/community/videoLook',
      'subPackages/coachOrUser/evaluate',
      'subPackages/mine/wallet/withdrawal',
    ],
  ],
  [{ keyboardAccessory: false }, ['subPackages/dd/imContent', 'subPackages/im/imContent']],
  [
    { swipeBack: false },
    [
      'subPackages/sport/backwards',
      'subPackages/sport/RealTime',
      'subPackages/sport/RealTreadmill',
    ],
  ],
  [
    { turns: true },
    ['subPackages/action/videoPlay', 'subPackages/action/video', 'subPackages/coachOrUser/picture'],
  ],
  [
    { background: 'var(--fill)' },
    [
      'subPackages/im/imContent',
      'subPackages/community/partnerMement',
      'subPackages/coachOrUser/evaluate',
    ],
  ],
  [
    { background: 'var(--white)' },
    [
      'subPackages/action/detail',
      'subPackages/action/videoPlay',
      'subPackages/action/video',
      'subPackages/sport/sportsHomepage',
      'subPackages/sport/pbjData',
    ],
  ],
]

function describe(route: Route, title: string): PageConfig {
  const exceptions = windowExceptions.filter(([, routes]) => routes.includes(route))
  return {
    route,
    title,
    isTabBar: isTab(route),
    isQuit: isTab(route),
    isNative: nativePages.includes(route),
    window: Object.assign({}, windowDefaults, ...exceptions.map(([settings]) => settings)),
  }
}

/** Every page, in the order of the page list. */
export const pages: PageConfig[] = Object.entries(packages).flatMap(([folder, titles]) =>
  Object.entries(titles).map(([page, title]) => describe(`${folder}${page}` as Route, title)),
)

export const app = {
  name: 'Sorvek',
  version: '3.8.20',
  versionCode: 38020,
  entryPage: 'pages/coach/index',
  /** Loaded in advance as soon as the entry page stands. */
  preload: tabs.filter((tab) => tab !== 'pages/coach/index'),
  /** Colour of the pull-down refresh indicator. */
  refreshColor: 'var(--primary)',
  /** Every request, socket connection, upload and download gives up after this many ms. */
  timeout: 60_000,
} satisfies { entryPage: Route; [setting: string]: unknown }
