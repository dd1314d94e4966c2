import type { RightCode } from './driftNotes'

export interface Benefit {
  name: string
  remark: string
  /** Its picture has a place for the user's own portrait. */
  withAvatar?: boolean
}

export const rightNames: Record<RightCode, string> = {
  sorvek_user: '约教练特权',
  dong_dong: '动动特权',
  pair_link: '搭子特权',
}

/** The profile's word on whether the user holds it. */
export const rightFlags = {
  sorvek_user: 'sorvekUserRight',
  dong_dong: 'dongDongRight',
  pair_link: 'pairLinkRight',
} as const satisfies Record<RightCode, string>

export const benefits: Record<RightCode, Benefit[]> = {
  sorvek_user: [
    { name: '自选教练', remark: '看资质、看评价，挑一位合心意的' },
    { name: '教练到家', remark: '带着器材上门，客厅就是训练场' },
    { name: '灵活约时', remark: '早课晚课随你定，按节约课不囤课' },
    { name: '特权标识', remark: '金色皇冠点亮在你的名字旁边' },
  ],
  dong_dong: [
    { name: '接收筛选', remark: '指定地区、年龄、性别，接收更精准' },
    { name: '收发次数加倍', remark: '每日接收、发送次数增加至100次' },
    { name: '特权标识', remark: '尊享特权标识显示，让你更加瞩目', withAvatar: true },
    { name: '优先回复', remark: '当对方收到回复较多时，可优先回复', withAvatar: true },
    { name: '查看在线状态', remark: '可以查看消息列表的好友是否在线' },
    { name: '加大动静', remark: '动动发送会有更多人收到', withAvatar: true },
  ],
  pair_link: [
    { name: '无限次滑卡', remark: '无限次滑卡次数，给你更多可能' },
    { name: '谁喜欢我', remark: '解密喜欢自己的人' },
    { name: '谁看过我', remark: '不错过每个关注自己的人' },
    { name: '特权标识', remark: '尊享特权身份标识、头像框', withAvatar: true },
    { name: '附近的人', remark: '根据您的地理位置，优先推荐最近的人', withAvatar: true },
    { name: '优先推荐', remark: '更多曝光，匹配飙升300%', withAvatar: true },
  ],
}
