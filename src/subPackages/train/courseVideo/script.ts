import type { CourseGroup, CourseItem } from '@/api/trainingCourse'
import { numberfilter } from '@/common/dates'
import { isTimed } from '@/features/training/courses/display'

/** `setRest`: the seconds of rest that follow it. */
export type Step = CourseItem & { setRest?: number }

/** Every action of every loop, in the order of playing. */
export const expand = (groups: CourseGroup[]) =>
  groups.flatMap(({ items, loopCount, restDuration }) => {
    const loop = items.map((item, index): Step =>
      restDuration && index === items.length - 1 ? { ...item, setRest: restDuration } : item,
    )
    return Array.from({ length: loopCount }, () => loop).flat()
  })

/** How many groups lie whole, with all their loops, within the first so many actions. */
export function groupsWithin(groups: CourseGroup[], actions: number) {
  let last = 0
  return groups.filter(({ items, loopCount }) => (last += items.length * loopCount) <= actions)
    .length
}

/** The numerals end at 999; a voice reads digits too. */
export const spokenNumber = (number: number) =>
  number > 999 ? String(number) : numberfilter(number)

/** What announces an action: "下一个动作平板支撑三十秒". */
export function getName(actions: Step[], index: number) {
  const action = actions[index]
  const position =
    index === 0 ? '第一个动作' : index === actions.length - 1 ? '最后一个动作' : '下一个动作'
  const target = spokenNumber(action.actionCount) + (isTimed(action) ? '秒' : '次')
  return position + action.name + target
}
