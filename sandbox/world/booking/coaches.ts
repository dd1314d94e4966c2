import { male, female, type Sex } from '../../../src/api/model'
import { refuse } from '../../answer'
import { courseNamed, type Course, type CourseName, type CourseWay } from './courses'
import {
  citiesOf,
  coarse,
  distance,
  inSameCity,
  placeIn,
  pointIn,
  provinces,
  type District,
  type Point,
} from '../shell/regions'
import { seeded } from '../state'

export interface Coach extends Point {
  id: string
  name: string
  sex: Sex
  /** 1 to 5. It sets the coach's prices. */
  level: number
  district: District
  avatar: string
  phone: string
  motto: string
  skills: string[]
  /** Lessons given so far. */
  lessons: number
  courses: Course[]
  /** The kinds of lessons that the coach has opened, with or without a course. */
  ways: CourseWay[]
  /** Pictures of certificates, of honours and of what students have reached. */
  certificates: string[]
  honours: string[]
  cases: string[]
}

interface Entry {
  name: string
  sex: Sex
  level: number
  /** The district's code, and how many km north and east of its centre. */
  at: [district: string, north: number, east: number]
  lessons: number
  skills: string
  motto: string
  courses: CourseName[]
  ways?: CourseWay[]
}

const entries: Entry[] = [
  // Shanghai, where the phone is: 25 coaches
  {
    name: '林知远',
    sex: male,
    level: 4,
    at: ['310101', 0.3, 0.4],
    lessons: 1286,
    skills: '减脂塑形,增肌,体态改善',
    motto: '把每一次训练，都练成你想要的样子',
    courses: [
      '上门减脂塑形',
      '上门增肌力量',
      '增肌力量私教',
      '减脂循环训练',
      '线上减脂私教',
      '减脂塑形课包',
    ],
  },
  {
    name: '沈若溪',
    sex: female,
    level: 3,
    at: ['310101', -0.5, 0.6],
    lessons: 942,
    skills: '瑜伽,产后恢复,肩颈理疗',
    motto: '慢一点，身体会告诉你答案',
    courses: [
      '上门肩颈舒缓',
      '产后恢复训练',
      '瑜伽私教',
      '运动后拉伸放松',
      '线上瑜伽私教',
      '减脂塑形课包',
    ],
  },
  {
    name: '周牧野',
    sex: male,
    level: 2,
    at: ['310106', 0.2, 0.6],
    lessons: 517,
    skills: '拳击,减脂',
    motto: '出拳之前，先学会站稳',
    courses: ['拳击燃脂', '减脂循环训练', '运动后拉伸放松'],
  },
  {
    name: '许南星',
    sex: female,
    level: 2,
    at: ['310106', -0.6, -0.3],
    lessons: 468,
    skills: '体态评估,普拉提',
    motto: '第一次评估免费，先认识自己的身体',
    courses: ['体态评估', '瑜伽私教', '上门肩颈舒缓'],
  },
  {
    name: '顾清和',
    sex: female,
    level: 5,
    at: ['310105', 0.4, 0.2],
    lessons: 2310,
    skills: '产后恢复,盆底训练,体态改善',
    motto: '陪三百位妈妈走过恢复期',
    courses: ['产后恢复训练', '上门减脂塑形'],
  },
  {
    name: '陆一鸣',
    sex: male,
    level: 1,
    at: ['310101', 0.8, -0.9],
    lessons: 36,
    skills: '减脂,体能入门',
    motto: '新人教练，用心带好每一节课',
    courses: ['上门减脂塑形', '减脂循环训练'],
  },
  {
    // Newly settled: no courses yet
    name: '唐小荷',
    sex: female,
    level: 1,
    at: ['310109', 0.1, -0.7],
    lessons: 0,
    skills: '舞蹈体能',
    motto: '课程准备中，敬请期待',
    courses: [],
  },
  {
    // Has opened free lessons without a course: only those at the door can be booked
    name: '韩以宁',
    sex: female,
    level: 3,
    at: ['310104', 0.9, 0.7],
    lessons: 731,
    skills: '肩颈理疗,体态改善',
    motto: '久坐不是借口，是来找我的理由',
    courses: ['上门肩颈舒缓', '上门减脂塑形'],
    ways: ['door', 'free'],
  },
  {
    name: '程屿',
    sex: male,
    level: 3,
    at: ['310104', -1.2, -0.4],
    lessons: 865,
    skills: '马拉松,力量训练',
    motto: '从五公里到全马，一步一步来',
    courses: ['马拉松备赛指导', '增肌力量私教', '力量进阶课包'],
  },
  {
    name: '宋知夏',
    sex: female,
    level: 2,
    at: ['310105', -0.8, -1.1],
    lessons: 402,
    skills: '青少年体能,减脂',
    motto: '让孩子爱上运动，比达标更重要',
    courses: ['青少年体适能', '上门减脂塑形'],
  },
  {
    name: '魏长风',
    sex: male,
    level: 4,
    at: ['310115', 0.6, -1.9],
    lessons: 1534,
    skills: '增肌,力量举',
    motto: '重量不会说谎',
    courses: ['增肌力量私教', '上门增肌力量', '力量进阶课包'],
  },
  {
    name: '江晚舟',
    sex: female,
    level: 3,
    at: ['310115', -0.9, -0.6],
    lessons: 688,
    skills: '瑜伽,柔韧',
    motto: '呼吸到哪里，力量就到哪里',
    courses: ['瑜伽私教', '线上瑜伽私教'],
  },
  {
    name: '白景行',
    sex: male,
    level: 2,
    at: ['310110', 0.3, -0.5],
    lessons: 355,
    skills: '减脂,功能性训练',
    motto: '把训练带进你的客厅',
    courses: ['上门减脂塑形', '上门增肌力量'],
  },
  {
    name: '叶初晴',
    sex: female,
    level: 4,
    at: ['310110', 1.4, 0.8],
    lessons: 1120,
    skills: '减脂塑形,拳击',
    motto: '流汗是最好的情绪管理',
    courses: ['拳击燃脂', '减脂循环训练', '上门减脂塑形'],
  },
  {
    name: '郑川',
    sex: male,
    level: 3,
    at: ['310107', 0.2, 0.9],
    lessons: 590,
    skills: '体能训练,篮球专项',
    motto: '跳得更高，先要落得更稳',
    courses: ['青少年体适能', '增肌力量私教'],
  },
  {
    name: '方雨桐',
    sex: female,
    level: 1,
    at: ['310107', -1.3, 0.4],
    lessons: 88,
    skills: '瑜伽,拉伸',
    motto: '每天十分钟，和身体和解',
    courses: ['瑜伽私教', '运动后拉伸放松'],
  },
  {
    name: '高远',
    sex: male,
    level: 5,
    at: ['310106', 1.6, 0.9],
    lessons: 2874,
    skills: '康复训练,增肌,体态改善',
    motto:
      '十二年执教，只做有依据的训练。曾任省队体能教练，带过职业运动员，也陪许多久坐的上班族告别腰背疼痛。第一节课我会先做完整的动作评估，再和你一起定下十二周的目标。不追求练到力竭，只希望你十年以后依然喜欢运动。',
    courses: ['增肌力量私教', '体态评估', '上门增肌力量', '力量进阶课包'],
  },
  {
    name: '苏棠',
    sex: female,
    level: 2,
    at: ['310109', -0.4, 0.3],
    lessons: 276,
    skills: '减脂,舞蹈体能',
    motto: '跟着音乐动起来，就不觉得累',
    courses: ['减脂循环训练', '线上减脂私教'],
  },
  {
    name: '贺之舟',
    sex: male,
    level: 2,
    at: ['310112', 1.1, 0.5],
    lessons: 319,
    skills: '减脂,跑步',
    motto: '先动起来，再谈坚持',
    courses: ['上门减脂塑形', '马拉松备赛指导'],
  },
  {
    name: '温以南',
    sex: female,
    level: 3,
    at: ['310112', -2.4, -1.7],
    lessons: 644,
    skills: '产后恢复,瑜伽',
    motto: '温柔，但不放水',
    courses: ['产后恢复训练', '上门肩颈舒缓', '瑜伽私教'],
  },
  {
    name: '秦朗',
    sex: male,
    level: 1,
    at: ['310113', -2.1, 0.6],
    lessons: 64,
    skills: '增肌入门',
    motto: '健身房里的第一个朋友',
    courses: ['增肌力量私教'],
  },
  {
    name: '梁晨曦',
    sex: female,
    level: 2,
    at: ['310114', 0.7, 1.2],
    lessons: 233,
    skills: '体态改善,普拉提',
    motto: '站直了，人生也会直起来一点',
    courses: ['上门肩颈舒缓', '体态评估'],
  },
  {
    name: '欧阳嘉树',
    sex: male,
    level: 4,
    at: ['310115', 2.8, 2.2],
    lessons: 1045,
    skills: '功能性训练,减脂塑形,高尔夫体能',
    motto: '训练是为了更好地生活，而不是相反',
    courses: ['上门增肌力量', '上门减脂塑形', '减脂循环训练'],
  },
  {
    name: '罗青禾',
    sex: female,
    level: 3,
    at: ['310117', 0.5, -0.8],
    lessons: 507,
    skills: '瑜伽,孕期运动',
    motto: '松江大学城的瑜伽老师',
    courses: ['瑜伽私教', '上门肩颈舒缓'],
  },
  {
    name: '丁远航',
    sex: male,
    level: 2,
    at: ['310118', -0.6, 0.9],
    lessons: 142,
    skills: '骑行,耐力训练',
    motto: '环淀山湖骑行的领队',
    courses: ['减脂循环训练', '运动后拉伸放松'],
  },
  // Hangzhou
  {
    name: '钱塘月',
    sex: female,
    level: 3,
    at: ['330106', 0.3, 0.2],
    lessons: 612,
    skills: '瑜伽,体态改善',
    motto: '在西湖边练一节早课',
    courses: ['瑜伽私教', '上门肩颈舒缓'],
  },
  {
    name: '章溪亭',
    sex: male,
    level: 2,
    at: ['330102', -0.7, 0.5],
    lessons: 287,
    skills: '减脂,跑步',
    motto: '环湖一圈十公里，我陪你跑',
    courses: ['马拉松备赛指导', '上门减脂塑形'],
  },
  {
    name: '余子衿',
    sex: female,
    level: 4,
    at: ['330108', 0.9, -0.4],
    lessons: 978,
    skills: '产后恢复,减脂塑形',
    motto: '滨江的妈妈们都认识我',
    courses: ['产后恢复训练', '上门减脂塑形', '减脂循环训练'],
  },
  // Beijing
  {
    name: '赵望京',
    sex: male,
    level: 3,
    at: ['110105', 0.8, 0.6],
    lessons: 820,
    skills: '拳击,减脂',
    motto: '下班后来打一小时沙袋',
    courses: ['拳击燃脂', '增肌力量私教'],
  },
  {
    name: '孟繁星',
    sex: female,
    level: 2,
    at: ['110108', -0.5, 0.3],
    lessons: 366,
    skills: '瑜伽,肩颈理疗',
    motto: '给程序员的肩颈急救课',
    courses: ['上门肩颈舒缓', '瑜伽私教'],
  },
]

/** Which skills need which certificate. */
const expertise = {
  fitness: /减脂|增肌|力量|体能|训练/,
  recovery: /产后|盆底|孕期/,
  yoga: /瑜伽|普拉提|肩颈|体态/,
  running: /跑|马拉松|耐力/,
  boxing: /拳击/,
}

/** What a coach can show, by skills and experience. */
function achievements({ skills, lessons }: Entry) {
  const certificates = Object.entries(expertise).flatMap(([name, needed]) =>
    needed.test(skills) ? name : [],
  )
  const honours = [...(lessons > 600 ? ['rating'] : []), ...(lessons > 1000 ? ['city'] : [])]
  const cases = ['1', '2', '3', '4'].slice(0, Math.ceil(lessons / 400))
  return {
    certificates: [...certificates, ...(lessons ? ['firstAid'] : [])].map(
      (name) => `/files/world/certificates/${name}.png`,
    ),
    honours: honours.map((name) => `/files/world/honours/${name}.png`),
    cases: cases.map((name) => `/files/world/cases/${name}.png`),
  }
}

export const coaches = entries.map((entry, index): Coach => {
  const { courses, ways, skills } = entry
  const id = String(1_871_200_000_000_000_101n + BigInt(index))
  const given = courses.map(courseNamed)
  const place = placeIn(...entry.at)
  return {
    ...entry,
    ...achievements(entry),
    district: place.district,
    ...coarse(place),
    id,
    avatar: `/files/world/people/${entry.sex === male ? 'male' : 'female'}/${id}.png`,
    phone: `199000001${String(index + 1).padStart(2, '0')}`,
    skills: skills.split(','),
    courses: given,
    ways: ways ?? [...new Set(given.map(({ way }) => way))],
  }
})

export const coachNamed = (name: string) => coaches.find((coach) => coach.name === name)!
export const coachById = (id: string) => coaches.find((coach) => coach.id === id)

/** For an id that a call names. */
export const coachWith = (id: string) => coachById(id) ?? refuse('教练不存在或已停止服务')

/** Ids of coaches who take no orders for now. */
export const resting = seeded(() => new Set<string>())

export const coachesIn = (cityCode: string) =>
  coaches.filter(({ district }) => inSameCity(district.code, cityCode))

/** Where coaches have settled; in most of them nobody has a course yet. */
const settled =
  '上海市 北京市 杭州市 苏州市 南京市 宁波市 无锡市 广州市 深圳市 成都市 重庆市 武汉市 长沙市 西安市 青岛市 厦门市 大连市'

export const openCities = provinces
  .flatMap(({ code }) => citiesOf(code))
  .filter(({ name }) => settled.split(' ').includes(name))
  .map(({ code, name }) => ({ code, cityName: name }))

/** By the coach's level. */
const rates = [0.9, 1, 1.15, 1.3, 1.5]

/** What one lesson costs in yuan; without a coach, what any coach takes for it. */
export const priceOf = (course: Course, coach?: Coach) =>
  Math.round(course.price * (coach ? rates[coach.level - 1] : 1))

export const coursesOf = (coach: Coach, way: CourseWay) =>
  coach.courses.filter((course) => course.way === way)

/** In metres; null when it isn't known where the phone is. */
export function metresTo(place: Point, from: { latitude?: string; longitude?: string }) {
  const here = pointIn(from)
  return here ? distance(place, here) : null
}
