import { refuse } from '../../answer'
import { orderOf, timeOf, type Order } from '../orders/orders'
import { trainingOf } from '../safety/coachRecords'
import { lessonsOf } from '../sport/days'

export const endOf = (lesson: Order) => timeOf(lesson, 'finished')!

const inTheirOrder = (userId: string) => lessonsOf(userId).toSorted((a, b) => endOf(a) - endOf(b))

/** The held lesson behind an order of the user; a package stands for its latest. */
export function lessonToShare(userId: string, orderNumber: string) {
  const { number } = orderOf(userId, orderNumber)
  return (
    inTheirOrder(userId).findLast((one) => [one.number, one.packageNumber].includes(number)) ??
    refuse('上完课后才能分享')
  )
}

/** Which of its user's lessons it was, counted from 1. */
export const ordinalOf = (lesson: Order) => inTheirOrder(lesson.userId).indexOf(lesson) + 1

/** The coach writes one action a line, with loads and sets behind its name. */
export const actionsOf = (lesson: Order) =>
  (trainingOf(lesson)?.trainingExercises ?? '')
    .split('\n')
    .map((line) => line.split(' ')[0])
    .join('、')
