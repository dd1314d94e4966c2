import dayjs from 'dayjs'
import type { CourseGroup, CourseItem } from '../../../src/api/trainingCourse'
import { demoUser } from '../account/accounts'
import { coaches } from '../booking/coaches'
import { now } from '../state'
import { actionOf, type Action, type Movement } from './actions'
import type { Course } from './courses'
import { labelNamed, type LevelName, type TypeName } from './labels'

export const libraryItem = ({ id, name, picture, video }: Action) => ({
  actionId: id,
  name,
  imgs: picture,
  video,
  selfBuild: false,
})

const item =
  (countUnit: CourseItem['countUnit']) =>
  (movement: Movement, actionCount: number, weights?: number): CourseItem => ({
    ...libraryItem(actionOf(movement)),
    countUnit,
    actionCount,
    weights,
  })
const timed = item('计时')
const counted = item('计数')

const once = (...items: CourseItem[]): CourseGroup => ({ loopCount: 1, items })
const loops = (loopCount: number, restDuration: number, ...items: CourseItem[]): CourseGroup => ({
  loopCount,
  restDuration,
  items,
})

const warmUp = once(timed('jumping-jack', 30), timed('side-bend', 20))
const coolDown = once(timed('quad-stretch', 30), timed('forward-fold', 30))

interface Entry {
  /** None: the staff's. */
  ownerId?: string
  cover: string
  labels: [LevelName, ...TypeName[]]
  about: string
  groups: CourseGroup[]
}

const entries: Record<string, Entry> = {
  全身燃脂入门: {
    cover: 'hiit-1',
    labels: ['零基础', '燃脂'],
    about: '不用器械，一块瑜伽垫大小的地方就够。先热身，再做两轮全身循环，最后拉伸放松。',
    groups: [
      warmUp,
      loops(2, 20, counted('squat', 12), timed('high-knees', 20), counted('knee-push-up', 8)),
      coolDown,
    ],
  },
  晨间唤醒操: {
    cover: 'dance-2',
    labels: ['零基础', '燃脂', '拉伸'],
    about: '从脊柱到双腿依次活动开，微微出汗就好。起床后先喝一杯温水再开始。',
    groups: [
      once(timed('cat-cow', 30), timed('downward-dog', 30), timed('side-bend', 30)),
      loops(2, 15, timed('jumping-jack', 30), counted('side-lunge', 10)),
      once(timed('forward-fold', 30)),
    ],
  },
  高强度间歇挑战: {
    cover: 'boxing-3',
    labels: ['挑战', '燃脂', '核心'],
    about: '三轮全力冲刺，轮间休息30秒。适合有三个月以上训练基础的人；感到头晕请立即停止。',
    groups: [
      warmUp,
      loops(
        3,
        30,
        timed('burpee', 32),
        timed('climber', 30),
        counted('jump-squat', 12),
        timed('jab-cross', 40),
      ),
      coolDown,
    ],
  },
  臀腿塑形: {
    cover: 'run-4',
    labels: ['初级', '塑形', '燃脂'],
    about: '先用臀桥和后抬腿找到臀部发力的感觉，再站起来练深蹲和弓步。膝盖始终对准脚尖。',
    groups: [
      loops(2, 15, counted('bridge', 15), counted('donkey-kick', 12)),
      loops(2, 25, counted('squat', 15), counted('side-lunge', 12), counted('calf-raise', 15)),
      coolDown,
    ],
  },
  哑铃上肢增肌: {
    cover: 'strength-5',
    labels: ['进阶', '增肌', '塑形'],
    about: '一对哑铃练遍胸、背、肩和手臂。选最后两次略感吃力的重量，放下时比举起时更慢。',
    groups: [
      warmUp,
      loops(3, 40, counted('floor-press', 12, 8), counted('dumbbell-row', 12, 8)),
      loops(2, 30, counted('press', 10, 5), counted('curl', 12, 5), counted('kickback', 12, 3)),
      once(timed('downward-dog', 30)),
    ],
  },
  引体向上入门: {
    cover: 'strength-6',
    labels: ['初级', '增肌'],
    about: '先练好背部和握力，再上单杠。拉不上去时借助弹力带，按自己的节奏完成就好。',
    groups: [
      loops(2, 20, counted('superman', 10), counted('dumbbell-row', 12, 5)),
      loops(3, 45, timed('pull-up', 18), counted('knee-raise', 8)),
      once(timed('cat-cow', 30)),
    ],
  },
  产后核心唤醒: {
    cover: 'yoga-7',
    labels: ['零基础', '核心', '塑形'],
    about: '温和地唤醒深层腹肌，全程不憋气、不卷腹。请在产后复查、医生同意之后开始练习。',
    groups: [
      once(timed('cat-cow', 40)),
      loops(3, 30, counted('dead-bug', 10), counted('bridge', 12), timed('bird-dog', 40)),
      once(timed('side-bend', 30)),
    ],
  },
  办公室肩颈放松: {
    cover: 'yoga-8',
    labels: ['零基础', '拉伸'],
    about: '久坐之后站起来活动几分钟，松开肩背和腰侧。动作放慢，配合深呼吸。',
    groups: [
      loops(2, 10, timed('side-bend', 40), counted('lateral-raise', 10), timed('forward-fold', 30)),
      once(timed('cat-cow', 40), timed('cobra', 30)),
    ],
  },
  '15分钟居家燃脂': {
    ownerId: coaches[0].id,
    cover: 'hiit-9',
    labels: ['初级', '燃脂'],
    about: '零器械，每天一练',
    groups: [
      warmUp,
      loops(5, 30, timed('high-knees', 30), counted('squat', 15), timed('climber', 30)),
      coolDown,
    ],
  },
  杠铃力量基础: {
    ownerId: coaches[1].id,
    cover: 'strength-10',
    labels: ['进阶', '增肌'],
    about: '深蹲、卧推、硬拉各做五组。写给我的学员课后复习用，大重量务必有人保护。',
    groups: (['back-squat', 'bench-press', 'deadlift'] as const).map((lift) =>
      loops(5, 90, counted(lift, 5)),
    ),
  },
  马甲线养成: {
    ownerId: coaches[2].id,
    cover: 'dance-11',
    labels: ['初级', '核心', '塑形'],
    about: '隔天练一次，腰部始终贴住地面。配合清淡饮食，坚持四周再看变化。',
    groups: [
      loops(3, 30, counted('crunch', 15), counted('leg-raise', 12), timed('plank', 40)),
      once(timed('cobra', 30)),
    ],
  },
  睡前舒缓拉伸: {
    ownerId: coaches[3].id,
    cover: 'yoga-12',
    labels: ['零基础', '拉伸'],
    about: '把灯调暗，跟着呼吸慢慢来。有牵拉感就停住，不追求幅度。',
    groups: [once(timed('cat-cow', 60), timed('cobra', 45), timed('downward-dog', 60)), coolDown],
  },
  我的下班训练: {
    ownerId: demoUser.id,
    cover: 'ball-13',
    labels: ['初级', '塑形', '核心'],
    about: '到家先练再吃饭，一周三次。',
    groups: [
      loops(3, 30, counted('push-up', 10), counted('squat', 20), timed('plank', 45)),
      coolDown,
    ],
  },
}

/** Their ids are the same in every world, so that posts and links stay good. */
export const earlierCourses = () =>
  Object.entries(entries).map(([name, entry], index): Course => {
    const [level, ...types] = entry.labels.map(labelNamed)
    return {
      id: String(1_930_160_000_000_000_001n + BigInt(index)),
      ownerId: entry.ownerId,
      isOfficial: !entry.ownerId,
      isPublished: entry.ownerId !== demoUser.id,
      at: dayjs(now())
        .subtract(30 + index * 4, 'day')
        .hour(10 + (index % 9))
        .minute((index * 17) % 60)
        .second(0)
        .valueOf(),
      sentTo: new Set(),
      name,
      shortName: name,
      coverUrl: `/files/world/courses/${entry.cover}.jpg`,
      about: entry.about,
      level,
      types,
      groups: entry.groups.map((group, place) => ({
        ...group,
        groupName: `第${'一二三四'[place]}组`,
      })),
    }
  })

/** For other seeds, hands and journeys. */
export function seededCourse(name: string) {
  const course = earlierCourses().find((known) => known.name === name)
  if (!course) throw new Error(`No course is called ${name}`)
  return course
}
