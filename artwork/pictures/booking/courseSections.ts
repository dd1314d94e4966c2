import { picture, type Recipe } from '../../kinds'
import { brown, gold, grey, ink, line, red, slate, white, type Ground } from '../../palette'
import { box, circle, stroke, symbol, text, type Part } from '../../parts'
import { illustration } from '../../poses'

/** The pictures that describe a course, as the platform's editors would set them. */

const width = 702
const split = (entry: string) => entry.split(' ')

const section = (title: string, height: number, ...parts: Part[]) =>
  picture(
    width,
    height,
    box(0, 0, width, height, { fill: white }),
    box(32, 38, 8, 32, { fill: red, radius: 4 }),
    text(title, 54, 66, { size: 34, color: ink }),
    ...parts,
  )

const heading = (words: string, x: number, y: number) => text(words, x, y, { size: 28, color: ink })
const remark = (words: string, x: number, y: number) =>
  text(words, x, y, { size: 24, color: grey, bold: false })

interface Sport {
  ground: Ground
  athlete: string
  /** Two lines. */
  claim: string
  /** Each a heading and a line. */
  gains: string[]
  /** Each an emoji and whom it stands for. */
  crowd: string[]
}

const sports: Record<string, Sport> = {
  hiit: {
    ground: 'sunset',
    athlete: 'figure:jumping',
    claim: '练得高效 瘦得健康',
    gains: [
      '间歇燃脂 力量与有氧交替，课后仍在消耗',
      '全身塑形 腰腹臀腿逐一收紧',
      '饮食建议 不节食，也能吃出热量差',
    ],
    crowd: ['fire 想要减脂', 'laptop 久坐少动', 'alarm-clock 时间紧张'],
  },
  yoga: {
    ground: 'teal',
    athlete: 'figure:yoga',
    claim: '舒展身体 找回轻盈',
    gains: [
      '呼吸引导 先放松，再进入动作',
      '松解激活 紧张的放开，无力的唤醒',
      '循序渐进 按当天的状态调整难度',
    ],
    crowd: ['laptop 肩背僵硬', 'crescent-moon 压力较大', 'seedling 恢复阶段'],
  },
  strength: {
    ground: 'blue',
    athlete: 'figure:lifting',
    claim: '动作做对 进步看得见',
    gains: [
      '动作评估 找出薄弱与代偿的环节',
      '技术打磨 蹲、推、拉逐个过关',
      '周期计划 重量与容量每周有据可循',
    ],
    crowd: ['seedling 力量新手', 'flexed-biceps 想要增肌', 'chart-increasing 突破瓶颈'],
  },
  boxing: {
    ground: 'night',
    athlete: 'figure:boxing',
    claim: '挥拳流汗 把压力打出去',
    gains: [
      '步法站架 先站稳，再出拳',
      '手靶组合 一对一喂靶，没有对抗',
      '核心体能 转髋发力，练到全身',
    ],
    crowd: ['fire 想要减脂', 'high-voltage 释放压力', 'seedling 拳击新手'],
  },
  run: {
    ground: 'sunset',
    athlete: 'figure:running',
    claim: '跑得更远 也跑得更稳',
    gains: [
      '跑姿分析 步频、落地与摆臂逐项调整',
      '配速训练 间歇与长距离合理搭配',
      '专项力量 保护膝踝，远离伤痛',
    ],
    crowd: ['running-shoe 首马跑者', 'stopwatch 冲击成绩', 'seedling 重返跑道'],
  },
  ball: {
    ground: 'green',
    athlete: 'figure:lunging',
    claim: '玩着练 爱上运动',
    gains: [
      '协调灵敏 在游戏里练反应与平衡',
      '跑跳投掷 对照体测项目打基础',
      '成长记录 每月向家长反馈进步',
    ],
    crowd: ['backpack 中小学生', 'sports-medal 备战体测', 'seedling 缺少运动'],
  },
}

const intro = ({ ground, athlete, claim, gains }: Sport) =>
  section(
    '课程介绍',
    730,
    box(32, 102, 638, 270, { fill: ground, radius: 24 }),
    circle(520, 237, 118, { fill: white, opacity: 0.16 }),
    illustration(athlete, { x: 520, y: 240, size: 172 }),
    ...split(claim).map((words, row) => text(words, 72, 222 + row * 62, { size: 44 })),
    ...gains
      .map(split)
      .flatMap(([title, words], row) => [
        symbol('ph:check-circle-fill', { x: 54, y: 426 + row * 104, size: 38, color: red }),
        heading(title, 90, 436 + row * 104),
        remark(words, 90, 474 + row * 104),
      ]),
  )

const crowd = (sport: Sport) =>
  section(
    '适合人群',
    330,
    ...sport.crowd.map(split).flatMap(([emoji, who], column) => {
      const x = 133 + column * 218
      return [
        box(x - 101, 102, 202, 204, {
          fill: (['peach', 'sky', 'mint'] as const)[column],
          radius: 24,
        }),
        symbol(`emoji:${emoji}`, { x, y: 176, size: 88 }),
        text(who, x, 272, { size: 26, color: ink, align: 'middle' }),
      ]
    }),
  )

const notes = (title: string, ground: Ground, lines: string[]) =>
  section(
    title,
    166 + lines.length * 60,
    box(32, 102, 638, 40 + lines.length * 60, { fill: ground, radius: 24 }),
    ...lines.flatMap((words, row) => [
      circle(66, 152 + row * 60, 5, { fill: red }),
      text(words, 88, 161 + row * 60, { size: 26, color: slate, bold: false }),
    ]),
  )

const steps = [
  '预约下单 选好课程，与教练确认时间',
  '课前沟通 说说你的目标、伤病与运动经历',
  '一对一上课 热身、训练、拉伸，全程指导',
  '课后反馈 查看训练记录，评价这节课',
]
const promises = ['identification-card 实名认证', 'certificate 资质审核', 'shield-check 安全保障']

export default {
  ...Object.fromEntries(
    Object.entries(sports).flatMap(([name, sport]): [string, Recipe][] => [
      [`world/sections/intro-${name}.png`, intro(sport)],
      [`world/sections/crowd-${name}.png`, crowd(sport)],
    ]),
  ),
  'world/sections/promises.png': picture(
    width,
    88,
    box(0, 0, width, 88, { fill: 'cream' }),
    ...promises
      .map(split)
      .flatMap(([icon, words], column) => [
        symbol(`ph:${icon}-fill`, { x: 74 + column * 222, y: 44, size: 34, color: gold }),
        text(words, 100 + column * 222, 53, { size: 25, color: brown }),
      ]),
  ),
  'world/sections/precautions.png': notes('注意事项', 'peach', [
    '课前一小时不要饱餐，也不要空腹',
    '穿着运动服和运动鞋，备好饮用水',
    '有伤病、慢性病或处于孕期，请提前告知',
    '训练中如有不适，请立即停下并告诉教练',
  ]),
  'world/sections/purchase.png': notes('购买须知', 'mist', [
    '课程为一对一授课，仅限本人使用',
    '体验价仅限首次购买，以下单页为准',
    '取消可能产生费用，确认前会为你列明',
    '请在平台内付款，私下交易不受保障',
  ]),
  'world/sections/process.png': section(
    '上课流程',
    570,
    stroke('M60 134V470', line, 3),
    ...steps
      .map(split)
      .flatMap(([title, words], row) => [
        circle(60, 134 + row * 112, 26, { fill: 'red' }),
        text(`${row + 1}`, 60, 143 + row * 112, { size: 26, align: 'middle' }),
        heading(title, 110, 140 + row * 112),
        remark(words, 110, 178 + row * 112),
      ]),
  ),
}
