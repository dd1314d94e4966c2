/** What is taught in live classes. */
export interface Subject {
  theme: string
  course: string
  coach: string
  /** Names its cover. */
  sport: string
  /** The seed of what the camera sees. */
  clip: string
  minutes: number
  /** 1 to 3. */
  level: number
  kcal: number
  gear: string
  introduction: string
}

export const levelNames = ['', '零基础', '初学', '进阶']

export const subjects = {
  burn: {
    theme: '全身燃脂，跟上就出汗',
    course: 'HIIT 燃脂',
    coach: '林知远',
    sport: 'hiit',
    clip: 'jumping-jack-m-live',
    minutes: 40,
    level: 2,
    kcal: 360,
    gear: '无器械',
    introduction: '六组间歇，每组都有降阶动作。备好水和毛巾，跟不上就原地踏步，别停下来。',
  },
  flow: {
    theme: '舒展流瑜伽，把身体叫醒',
    course: '流瑜伽',
    coach: '沈若溪',
    sport: 'yoga',
    clip: 'warrior-f-live',
    minutes: 45,
    level: 1,
    kcal: 150,
    gear: '瑜伽垫',
    introduction: '从呼吸开始，一路练到战士式。不比柔软，只做到今天的身体愿意去的地方。',
  },
  legs: {
    theme: '臀腿塑形，居家也能练到位',
    course: '臀腿力量',
    coach: '周牧野',
    sport: 'strength',
    clip: 'squat-m-live',
    minutes: 35,
    level: 2,
    kcal: 240,
    gear: '哑铃、弹力带',
    introduction: '深蹲、弓步和臀桥，逐个讲清发力。没有哑铃，两瓶矿泉水也可以。',
  },
  dance: {
    theme: '快乐燃脂舞，一首歌学一段',
    course: '有氧舞蹈',
    coach: '许南星',
    sport: 'dance',
    clip: 'step-touch-f-live',
    minutes: 30,
    level: 1,
    kcal: 210,
    gear: '无器械',
    introduction: '步伐简单，全程没有跳跃，不用担心吵到楼下。跳错也没关系，开心最重要。',
  },
  boxing: {
    theme: '搏击操，打掉一天的压力',
    course: '燃脂搏击',
    coach: '陆一鸣',
    sport: 'boxing',
    clip: 'jab-cross-m-live',
    minutes: 45,
    level: 3,
    kcal: 430,
    gear: '无器械',
    introduction: '直拳、摆拳加前踢，组合越来越快。请留出前后两步的空间，饭后一小时再练。',
  },
  neck: {
    theme: '久坐族的肩颈放松课',
    course: '肩颈拉伸',
    coach: '顾清和',
    sport: 'yoga',
    clip: 'side-bend-f-live',
    minutes: 20,
    level: 1,
    kcal: 60,
    gear: '毛巾',
    introduction: '二十分钟松开肩颈和后背，在工位上也能跟着做。有刺痛感请立刻停下。',
  },
} satisfies Record<string, Subject>

const { burn, flow, legs, dance, boxing, neck } = subjects

/** `isOpenDoor`: it takes no reservations. */
type Slot = [time: string, subject: Subject, isOpenDoor?: true]

/** By the day of the week, Sunday first. */
export const week: Slot[][] = [
  [
    ['09:30', flow],
    ['16:00', dance],
    ['20:30', neck, true],
  ],
  [
    ['07:30', flow],
    ['12:30', neck, true],
    ['19:30', burn],
  ],
  [
    ['07:30', dance],
    ['19:00', legs],
    ['20:30', boxing],
  ],
  [
    ['07:30', flow],
    ['12:30', neck, true],
    ['19:00', dance],
    ['20:30', burn],
  ],
  [
    ['07:30', burn],
    ['19:00', legs],
    ['20:30', flow],
  ],
  [
    ['12:30', neck, true],
    ['19:00', boxing],
    ['20:30', dance],
  ],
  [
    ['09:30', burn],
    ['15:00', legs],
    ['19:30', boxing],
    ['21:00', flow],
  ],
]
