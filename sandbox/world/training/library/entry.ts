export const bodyPartNames = [
  '胸部',
  '背部',
  '肩部',
  '手臂',
  '腹部',
  '臀腿',
  '全身',
  '拉伸',
] as const

export type Place = '居家' | '健身房'

/** What each piece of equipment needs to be said, and where people have it. */
export const equipment = {
  无器械: {
    places: ['居家'],
    advice: ['不需要任何器械，留出伸展四肢的空间即可', '地面较硬或较滑时，可以铺一张瑜伽垫'],
  },
  瑜伽垫: {
    places: ['居家', '健身房'],
    advice: ['一张厚度 6 到 10 毫米的防滑瑜伽垫', '膝盖或手肘不适时，可以再垫一条对折的毛巾'],
  },
  哑铃: {
    places: ['居家', '健身房'],
    advice: ['一对哑铃，选择能标准完成 12 次的重量', '家里没有哑铃时，可以用装满水的瓶子代替'],
  },
  训练凳: {
    places: ['居家', '健身房'],
    advice: ['一张与膝盖差不多高的训练凳', '在家可以用靠墙放稳的椅子，不要使用带轮子的座椅'],
  },
  杠铃: {
    places: ['健身房'],
    advice: ['一副杠铃，两侧配重相同并扣紧卡扣', '先用空杆熟悉动作，加大重量时请同伴保护'],
  },
  壶铃: {
    places: ['健身房'],
    advice: ['一只壶铃，初学者从 6 到 8 公斤开始', '保持手心干燥，确认前后两米内没有人'],
  },
  单杠: {
    places: ['健身房'],
    advice: ['一根高过头顶的稳固单杠', '力量不足时，可以借助弹力带或辅助器械'],
  },
  龙门架: {
    places: ['健身房'],
    advice: ['把滑轮调到最高处，装上直杆或绳索', '开始前确认配重插销已经完全插入'],
  },
  拳套: {
    places: ['健身房'],
    advice: ['一副 8 到 12 盎司的拳套', '先缠好绷带再戴拳套，保护手腕和指节'],
  },
} satisfies Record<string, { places: Place[]; advice: string[] }>

/** An action as the library's editors wrote it. Its key is the movement that artwork draws. */
export interface Entry {
  name: string
  part: (typeof bodyPartNames)[number]
  gear: keyof typeof equipment
  steps: string[]
  breath: string
  feeling: string
  /** What most people get wrong. */
  mistake: string
  /** One position from beginning to end. */
  isHeld?: boolean
}
