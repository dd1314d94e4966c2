/** The levels that experience leads through. */
const rights = {
  sign: ['每日签到', '天天领能量'],
  scratch: ['刮刮乐', '每天刮一次'],
  store: ['能量商城', '能量换好礼'],
  badge: ['等级铭牌', '主页专属标识'],
  birthday: ['生日礼遇', '生日月有惊喜'],
  event: ['活动优先', '线下活动先报'],
  trial: ['新课尝鲜', '抢先体验新课'],
  service: ['专属客服', '问题优先处理'],
  gift: ['年度礼盒', '定制运动周边'],
} as const

/** Each level has the first so many of the rights. `until` is where the next one begins. */
const table = [
  { title: '运动新芽', until: 200, rights: 3 },
  { title: '活力新秀', until: 800, rights: 4 },
  { title: '进阶达人', until: 2500, rights: 5 },
  { title: '硬核玩家', until: 6000, rights: 7 },
  { title: '运动大师', until: 12_000, rights: 8 },
  { title: '巅峰传奇', until: 30_000, rights: 9 },
]

export const levels = table.map((level, index) => ({
  ...level,
  name: `LV${index + 1}`,
  from: table[index - 1]?.until ?? 0,
  rights: Object.entries(rights)
    .slice(0, level.rights)
    .map(([picture, [name, remarks]]) => ({
      name,
      remarks,
      url: `/files/world/rights/${picture}.png`,
    })),
}))

export const levelAt = (experience: number) =>
  levels.find(({ until }) => experience < until) ?? levels.at(-1)!

/** Of the seeded members, by their place in the list. */
export const levelOfMember = (index: number) => levels[1 + (index % (levels.length - 1))]
