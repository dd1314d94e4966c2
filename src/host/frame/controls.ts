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
    title: '教练',
    controls: [
      { label: '接单', hand: 'orders/accept', answers: true },
      { label: '准备就绪', hand: 'orders/prepare', answers: true },
      { label: '开始上课', hand: 'orders/start', answers: true },
      { label: '下课', hand: 'orders/finish', answers: true },
      { label: '订单时限已到', hand: 'orders/timeOut', answers: true },
    ],
  },
  {
    title: '世界',
    controls: [
      { label: '时间前进一小时', hand: 'world/advance', args: [3_600_000] },
      { label: '送新人抽奖', hand: 'draw/offer' },
      { label: '恢复初始数据', hand: 'world/reset' },
    ],
  },
]
