import type { Device } from '../device'

/**
 * What stands beside the phone, as data: a control of `window.device`, or something that the
 * other side's hand does in the sandbox. Whoever adds a facility adds its controls here.
 */
export type Control =
  | { label: string; choice: keyof Device; options: Record<string, string> }
  | { label: string; toggle: keyof Device }
  | { label: string; text: keyof Device }
  | { label: string; number: keyof Device }
  /** Calls a function of the phone; `ask` names what is typed for it first. */
  | { label: string; act: keyof Device; ask?: string; example?: string }
  /** Calls `sandbox/control/<area>.ts`, or `sandbox/control.ts` for the area "world". */
  | {
      label: string
      hand: `${string}/${string}`
      args?: unknown[]
      ask?: string
      example?: string
      /** Shows what it answers. */
      answers?: boolean
    }

export interface ControlGroup {
  title: string
  controls: Control[]
}

export const groups: ControlGroup[] = [
  {
    title: '手机',
    controls: [
      { label: '系统', choice: 'platform', options: { android: 'Android', ios: 'iOS' } },
      { label: '网络', toggle: 'online' },
      { label: '软键盘高度', number: 'keyboard' },
    ],
  },
  {
    title: '应用',
    controls: [
      { label: '返回', act: 'back' },
      { label: '切到后台', act: 'background' },
      { label: '回到前台', act: 'foreground' },
      {
        label: '打开链接',
        act: 'openLink',
        ask: '链接',
        example: 'sorvek://subPackages/order/orderPersonInfo',
      },
    ],
  },
  {
    title: '登录',
    controls: [
      { label: '本机号码', text: 'phoneNumber' },
      {
        label: '一键登录',
        choice: 'carrier',
        options: { '600000': '正常', '600010': '无法使用', '600020': '超时' },
      },
      { label: '查看最新短信验证码', hand: 'account/smsCodes/lastCode', answers: true },
    ],
  },
  {
    title: '支付',
    controls: [
      {
        label: '钱包',
        choice: 'wallet',
        options: { ask: '询问', pay: '支付', cancel: '取消', silent: '已付未报', fail: '打不开' },
      },
    ],
  },
  {
    title: '聊天',
    controls: [
      {
        label: '教练发来消息',
        hand: 'messages/chat/write',
        args: ['text'],
        ask: '内容',
        example: '明天见！',
      },
      { label: '发放优惠券', hand: 'messages/chat/couponNotice' },
      { label: '在别的手机登录', hand: 'messages/chat/throwOut' },
    ],
  },
  {
    title: '账号',
    controls: [
      { label: '推送通知', act: 'notifyOf', ask: '类型码，可加编号', example: '9' },
      {
        label: '有人点赞关注',
        hand: 'messages/unread/unread',
        args: [{ totalFavorCount: 2, totalFansCount: 3 }],
      },
      { label: '赠送三张优惠券', hand: 'rewards/coupons/coupons', args: [3] },
      { label: '发布新版本', hand: 'shell/versions/newVersion' },
      { label: '发布强制更新', hand: 'shell/versions/newVersion', args: [{ isForced: true }] },
      { label: '封禁账号', hand: 'account/bans/ban' },
      { label: '解除封禁', hand: 'account/bans/unban' },
    ],
  },
  {
    title: '教练',
    controls: [
      { label: '接单', hand: 'orders/coach/accept', answers: true },
      { label: '准备就绪', hand: 'orders/coach/prepare', answers: true },
      { label: '开始上课', hand: 'orders/coach/start', answers: true },
      { label: '下课', hand: 'orders/coach/finish', answers: true },
      { label: '直接开始一节上门课', hand: 'orders/lessons/start', answers: true },
      { label: '订单时限已到', hand: 'orders/coach/timeOut', answers: true },
    ],
  },
  {
    title: '权限与定位',
    controls: [
      {
        label: '系统询问权限时',
        choice: 'permissionAnswer',
        options: { ask: '由我回答', allow: '允许', refuse: '拒绝' },
      },
      { label: '忘记已授予的权限', act: 'forgetPermissions' },
      { label: '定位服务', toggle: 'locationService' },
      { label: '移动到', act: 'goTo', ask: '城市，或纬度,经度', example: '杭州' },
    ],
  },
  {
    title: '世界',
    controls: [
      { label: '时间前进一小时', hand: 'world/advance', args: [3_600_000] },
      { label: '送新人抽奖', hand: 'rewards/draw/offer' },
      { label: '恢复初始数据', hand: 'world/reset' },
    ],
  },
]
