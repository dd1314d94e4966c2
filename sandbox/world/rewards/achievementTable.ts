/** The badges there are, and which deeds count towards them. */
import dayjs from 'dayjs'
import type { ProjectTypeParent } from '../../../src/api/sport'
import { ride, hike, outdoorRun } from '../../../src/api/sports'
import { likesReceivedBy } from '../community/likes'
import { postsOf } from '../community/posts'
import { daysKept } from '../diet/diary'
import { timeOf } from '../orders/orders'
import { datesOf, inFamily, lessonsOf } from '../sport/days'
import { datesWithSteps, stepsOn } from '../sport/steps'
import { workoutsOf } from '../sport/workouts'
import { trainingsOf } from '../training/trainings'
import { signedDates } from './signIns'

export interface Series {
  /** Also the motif of its pictures. */
  id: string
  name: string
  /** A goal stands between the two. The app reads the last character as the unit. */
  words: [deed: string, unit: string]
  goals: number[]
  /** When the user did it, each time. */
  deeds: (userId: string) => number[]
  /** Its deeds are days that count only in a row. */
  inARow?: boolean
}

const days = (dates: Iterable<string>) => [...dates].map((date) => dayjs(date).valueOf())
const times = (things: { at: number }[]) => things.map(({ at }) => at)

const workouts = (family: ProjectTypeParent) => (userId: string) =>
  inFamily(workoutsOf(userId), family).map(({ finishedAt }) => finishedAt)

const sportDays = (userId: string) => days(datesOf(workoutsOf(userId)))

const dietDays = (userId: string) => days(daysKept(userId))

const longWalks = (userId: string) =>
  days(datesWithSteps(userId).filter((date) => stepsOn(userId, date) >= 10_000))

export const achievementTypes: { id: string; name: string; series: Series[] }[] = [
  {
    id: 'sport',
    name: '运动',
    series: [
      {
        id: 'run',
        name: '追风跑者',
        words: ['累计跑步', '次'],
        goals: [1, 5, 10, 30, 100],
        deeds: workouts(outdoorRun.projectTypeParent),
      },
      {
        id: 'hike',
        name: '山野行者',
        words: ['累计徒步', '次'],
        goals: [1, 3, 10, 20, 50],
        deeds: workouts(hike.projectTypeParent),
      },
      {
        id: 'ride',
        name: '破风骑士',
        words: ['累计骑行', '次'],
        goals: [1, 3, 10, 20, 50],
        deeds: workouts(ride.projectTypeParent),
      },
      {
        id: 'steps',
        name: '万步达人',
        words: ['日行万步', '天'],
        goals: [1, 7, 21, 50, 100],
        deeds: longWalks,
      },
    ],
  },
  {
    id: 'training',
    name: '训练',
    series: [
      {
        id: 'lesson',
        name: '私教之星',
        words: ['完成私教', '节'],
        goals: [1, 5, 10, 30, 60],
        deeds: (userId) => lessonsOf(userId).map((lesson) => timeOf(lesson, 'finished')!),
      },
      {
        id: 'course',
        name: '跟练能手',
        words: ['跟练课程', '次'],
        goals: [1, 3, 10, 30, 100],
        deeds: (userId) => times(trainingsOf(userId)),
      },
    ],
  },
  {
    id: 'habit',
    name: '习惯',
    series: [
      {
        id: 'streak',
        name: '热力不断',
        words: ['连续运动', '天'],
        goals: [2, 3, 7, 14, 30],
        deeds: sportDays,
        inARow: true,
      },
      {
        id: 'signIn',
        name: '每日之约',
        words: ['累计签到', '天'],
        goals: [1, 7, 30, 50, 100],
        deeds: (userId) => days(signedDates(userId)),
      },
      {
        id: 'diet',
        name: '好好吃饭',
        words: ['记录饮食', '天'],
        goals: [1, 7, 21, 50, 100],
        deeds: dietDays,
      },
    ],
  },
  {
    id: 'community',
    name: '社区',
    series: [
      {
        id: 'post',
        name: '生活记录家',
        words: ['发布动态', '条'],
        goals: [1, 5, 10, 30, 100],
        deeds: (userId) => times(postsOf(userId, userId)),
      },
      {
        id: 'like',
        name: '人气之星',
        words: ['收获点赞', '个'],
        goals: [1, 10, 50, 200, 500],
        deeds: (userId) => likesReceivedBy(userId).map(({ like }) => like.at),
      },
    ],
  },
]
