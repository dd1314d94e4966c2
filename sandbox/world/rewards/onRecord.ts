/** The tasks that the other areas' seeded records show as done. */
import { postCategory } from '../../../src/api/community'
import dayjs from 'dayjs'
import { allPosts } from '../community/posts'
import { recordedDays } from '../diet/diary'
import { allPairs } from '../notes/pairs'
import { timeOf } from '../orders/orders'
import { lessonsOf } from '../sport/days'
import { datesWithSteps, stepsOn } from '../sport/steps'
import { workoutsOf } from '../sport/workouts'
import { now } from '../state'
import { trainingsOf } from '../training/trainings'
import { stepsOfTask, taskOfWorkout, type TaskName } from './taskTable'

type Done = [task: TaskName, at: number]

/** For a record that knows only its day. */
const onDay = (date: string, time: string) => Math.min(dayjs(`${date} ${time}`).valueOf(), now())

export function onRecordOf(userId: string) {
  const posts = allPosts().filter(({ authorId }) => authorId === userId)
  const comments = allPosts().flatMap((post) => post.comments)
  const notes = allPairs().map(({ note }) => note)
  const own = (one: { userId: string }) => one.userId === userId
  const walked = datesWithSteps(userId).filter((date) => stepsOn(userId, date) >= stepsOfTask)
  return [
    ...workoutsOf(userId).map((one): Done => [taskOfWorkout(one), one.finishedAt]),
    ...lessonsOf(userId).map((one): Done => ['lesson', timeOf(one, 'finished')!]),
    ...trainingsOf(userId).map(({ at }): Done => ['course', at]),
    ...walked.map((date): Done => ['steps', onDay(date, '21:16:40')]),
    ...recordedDays(userId).map((date): Done => ['diet', onDay(date, '07:52:18')]),
    ...[...posts, ...comments.filter(own)].map(({ at }): Done => ['community', at]),
    ...posts
      .filter(({ category }) => category === postCategory.video)
      .map(({ at }): Done => ['video', at]),
    ...notes.filter(own).map(({ at }): Done => ['driftNote', at]),
  ]
}
