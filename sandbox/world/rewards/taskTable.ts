import { sportOf } from '../../../src/api/sports'
import type { Workout } from '../sport/workouts'

/** What earns energy, experience and activity. */
export interface Task {
  /** Tells the app the icon, and where the task is done. */
  type: number
  title: string
  hint: string
  energy: number
  experience: number
  activity: number
  /** More energy for the first time in a month. */
  firstOfMonth?: number
  /** More energy for the first time ever, offered as a task of its own. */
  welcome?: { type?: number; title: string; energy: number }
}

export const stepsOfTask = 6000

const table = {
  run: {
    type: 1,
    title: '完成一次跑步',
    hint: '户外跑或跑步机均可',
    energy: 50,
    experience: 20,
    activity: 30,
    welcome: { title: '完成人生第一跑', energy: 200 },
  },
  steps: {
    type: 10,
    title: '今日步数达标',
    hint: `走满${stepsOfTask}步，每一步都算数`,
    energy: 30,
    experience: 10,
    activity: 20,
  },
  diet: {
    type: 7,
    title: '记录一餐饮食',
    hint: '三分练，七分吃',
    energy: 20,
    experience: 10,
    activity: 20,
    welcome: { title: '首次记录饮食', energy: 100 },
  },
  community: {
    type: 8,
    title: '参与社区互动',
    hint: '发一条动态，或留下一句评论',
    energy: 20,
    experience: 10,
    activity: 20,
  },
  lesson: {
    type: 5,
    title: '上一节私教课',
    hint: '上门、场馆或线上课程均可',
    energy: 100,
    experience: 50,
    activity: 50,
    firstOfMonth: 200,
    welcome: { type: 19, title: '完成首节私教课', energy: 500 },
  },
  course: {
    type: 18,
    title: '跟练一次课程',
    hint: '选一门训练课程，跟着练完',
    energy: 40,
    experience: 20,
    activity: 30,
  },
  hike: {
    type: 2,
    title: '完成一次徒步',
    hint: '去户外走走，看看风景',
    energy: 40,
    experience: 20,
    activity: 20,
  },
  ride: {
    type: 3,
    title: '完成一次骑行',
    hint: '迎着风，骑一段',
    energy: 40,
    experience: 20,
    activity: 20,
  },
  video: {
    type: 4,
    title: '发布一条视频',
    hint: '记录你的运动瞬间',
    energy: 30,
    experience: 15,
    activity: 20,
    welcome: { title: '发布第一条运动视频', energy: 200 },
  },
  matching: {
    type: 17,
    title: '寻找运动搭子',
    hint: '滑一张卡片，看看谁和你同频',
    energy: 10,
    experience: 0,
    activity: 10,
  },
  driftNote: {
    type: 15,
    title: '发一条动动',
    hint: '把今天的心情分享出去',
    energy: 10,
    experience: 0,
    activity: 10,
  },
} satisfies Record<string, Task>

export type TaskName = keyof typeof table
export const tasks: Record<TaskName, Task> = table
export const taskNames = Object.keys(table) as TaskName[]

/** By the family of a sport. */
const workoutTasks = ['run', 'hike', 'ride'] as const

export const taskOfWorkout = ({ projectType }: Workout) =>
  workoutTasks[sportOf(projectType).projectTypeParent]
