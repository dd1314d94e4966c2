import { jsonIn, isNumeric, recordOf } from '@/common/query'
import { getStored, removeStored, setStored } from '@/host/storage'
import { useStore } from '@/store'

/** `goalCurrent`: 0 a distance in km, 1 a duration in minutes. */
export interface PickedGoal {
  goalCurrent: 0 | 1
  goalNumber: number | string
}

const isGoal = recordOf<PickedGoal>({
  goalCurrent: (kind) => kind === 0 || kind === 1,
  goalNumber: isNumeric,
})

/** Leaves the goal for whoever opened the picker: the next workout, or the list of targets. */
export function handOverGoal(goal: PickedGoal) {
  const store = useStore()
  store.updateGoal(goal)
  setStored('typeTabList', { moveType: store.movementType, ...goal })
  setStored('updateGoalTabData', JSON.stringify(goal))
}

export function forgetPickedGoal() {
  removeStored('sportclickIndex')
  removeStored('updateGoalTabData')
}

/** The goal that was picked for a row of the list of targets. It is answered only once. */
export function takePickedGoal() {
  const row = getStored('sportclickIndex')
  const goal = jsonIn(getStored('updateGoalTabData'), isGoal)
  forgetPickedGoal()
  return goal && row !== '' ? { row, ...goal } : undefined
}
