import { spot } from '../../kinds'

const prize = (name: string) => spot(`emoji:${name}`, { size: 200 })

/** What the backend in a box gives away. */
export default {
  'world/prizes/lesson.png': prize('ticket'),
  'world/prizes/energy.png': prize('high-voltage'),
  'world/prizes/cash.png': prize('red-envelope'),
  'world/prizes/bottle.png': prize('cup-with-straw'),
  'world/prizes/mat.png': prize('woman-in-lotus-position'),
}
