import { colors } from '../../../src/styles/tokens'
/** How a course is taught: at the user's door, by a free coach, online, or as a lesson package. */
export type CourseWay = 'door' | 'free' | 'online' | 'package'

export interface Course {
  id: string
  way: CourseWay
  name: string
  /** In one line. */
  content: string
  /** Names its cover. */
  sport: string
  /** Of one lesson. */
  minutes: number
  /** Of one lesson with a coach of the second level, in yuan. */
  price: number
  /** Of a user's first lesson, in yuan. */
  trialPrice?: number
  /** In a package. */
  lessons?: number
  /** Only count cards make it cheaper. */
  noCoupons?: boolean
  colour: string
}

const catalogue = {
  door: [
    {
      id: '1871100000000000101',
      name: '上门减脂塑形',
      content: '徒手与小器械结合，在家也能高效燃脂',
      sport: 'hiit',
      minutes: 60,
      price: 268,
      trialPrice: 99,
      colour: colors.primary,
    },
    {
      id: '1871100000000000102',
      name: '上门肩颈舒缓',
      content: '针对久坐人群的松解与激活，缓解肩颈酸痛',
      sport: 'yoga',
      minutes: 60,
      price: 199,
      trialPrice: 49,
      colour: '#2E9E8F',
    },
    {
      id: '1871100000000000103',
      name: '上门增肌力量',
      content: '教练自带器械，从动作模式开始打基础',
      sport: 'strength',
      minutes: 60,
      price: 298,
      colour: '#3056D3',
    },
    {
      id: '1871100000000000104',
      name: '产后恢复训练',
      content: '盆底与核心循序恢复，凭次卡约课',
      sport: 'yoga',
      minutes: 60,
      price: 328,
      noCoupons: true,
      colour: '#D9588C',
    },
    {
      id: '1871100000000000105',
      name: '青少年体适能',
      content: '跑跳投与协调训练，为中考体育打好底子',
      sport: 'ball',
      minutes: 90,
      price: 288,
      colour: '#F08A24',
    },
  ],
  free: [
    {
      id: '1871100000000000201',
      name: '增肌力量私教',
      content: '三大项动作打磨，按周期安排训练容量',
      sport: 'strength',
      minutes: 60,
      price: 260,
      colour: '#3056D3',
    },
    {
      id: '1871100000000000202',
      name: '减脂循环训练',
      content: '力量与有氧交替，一小时消耗500千卡',
      sport: 'hiit',
      minutes: 60,
      price: 220,
      trialPrice: 69,
      colour: colors.primary,
    },
    {
      id: '1871100000000000203',
      name: '瑜伽私教',
      content: '流瑜伽与阴瑜伽结合，改善柔韧与睡眠',
      sport: 'yoga',
      minutes: 60,
      price: 240,
      colour: '#2E9E8F',
    },
    {
      id: '1871100000000000204',
      name: '拳击燃脂',
      content: '从步法到组合拳，释放压力的有氧课',
      sport: 'boxing',
      minutes: 60,
      price: 280,
      colour: '#B3261E',
    },
    {
      id: '1871100000000000205',
      name: '运动后拉伸放松',
      content: '30分钟被动拉伸，跑完步来一次正好',
      sport: 'yoga',
      minutes: 30,
      price: 59,
      colour: '#5B8C5A',
    },
    {
      id: '1871100000000000206',
      name: '体态评估',
      content: '静态与动态评估，首次免费并出具训练建议',
      sport: 'strength',
      minutes: 45,
      price: 99,
      trialPrice: 0,
      colour: '#6750A4',
    },
    {
      id: '1871100000000000207',
      name: '马拉松备赛指导',
      content: '跑姿、配速与力量一起练，为下一场比赛做准备',
      sport: 'run',
      minutes: 90,
      price: 320,
      colour: '#F08A24',
    },
  ],
  online: [
    {
      id: '1871100000000000301',
      name: '线上减脂私教',
      content: '一对一视频带练，实时纠正动作',
      sport: 'hiit',
      minutes: 45,
      price: 129,
      colour: colors.primary,
    },
    {
      id: '1871100000000000302',
      name: '线上瑜伽私教',
      content: '在家铺开垫子就能上课',
      sport: 'yoga',
      minutes: 45,
      price: 99,
      colour: '#2E9E8F',
    },
  ],
  package: [
    {
      id: '1871100000000000401',
      name: '减脂塑形课包',
      content: '十节课养成训练习惯，教练全程跟踪',
      sport: 'hiit',
      minutes: 60,
      price: 200,
      lessons: 10,
      colour: colors.primary,
    },
    {
      id: '1871100000000000402',
      name: '力量进阶课包',
      content: '二十节课完成一个增肌周期',
      sport: 'strength',
      minutes: 60,
      price: 228,
      lessons: 20,
      colour: '#3056D3',
    },
  ],
} as const satisfies Record<CourseWay, readonly Omit<Course, 'way'>[]>

export type CourseName = (typeof catalogue)[CourseWay][number]['name']

export const courses = Object.entries(catalogue).flatMap(([way, ofThisWay]) =>
  ofThisWay.map((course): Course => ({ ...course, way: way as CourseWay })),
)

export const courseNamed = (name: CourseName) => courses.find((course) => course.name === name)!
export const courseById = (id: string) => courses.find((course) => course.id === id)

export const coverOf = ({ sport, id }: Course) => `/files/world/courses/${sport}-${id}.jpg`

const section = (name: string) => `/files/world/sections/${name}.png`

/** The pictures that describe a course. A short one suits everybody, and names no crowd. */
export const sectionsOf = ({ sport, minutes }: Course) => ({
  promises: section('promises'),
  courseIntro: section(`intro-${sport}`),
  crowd: minutes > 30 ? section(`crowd-${sport}`) : null,
  precautions: section('precautions'),
  purchaseNotes: section('purchase'),
  classProcess: section('process'),
})
