import type { CourseItem } from '@/api/trainingCourse'

/** An action that the user has ticked. */
export type Choice = Pick<CourseItem, 'name' | 'imgs' | 'selfBuild'> & { id: string }

/** The choice after a tap on an action. Only one can replace another. */
export function afterTap(chosen: Choice[], action: Choice, replaces: boolean) {
  if (replaces) return [action]
  const others = chosen.filter(({ id }) => id !== action.id)
  return others.length < chosen.length ? others : [...chosen, action]
}

const itemOf = ({ id, ...action }: Choice): CourseItem => ({
  ...action,
  actionId: id,
  actionCount: 10,
  countUnit: '计时',
})

/** Puts the choice in the place of a group's action, or adds to the group what it lacks. */
export function writeInto(items: CourseItem[], chosen: Choice[], actIndex?: number) {
  if (actIndex !== undefined) return void items.splice(actIndex, 1, itemOf(chosen[0]))
  const added = chosen.filter(({ id }) => !items.some(({ actionId }) => actionId === id))
  items.push(...added.map(itemOf))
}
