import { expect, it } from 'vitest'
import type { CourseItem } from '@/api/trainingCourse'
import { afterTap, writeInto, type Choice } from './choice'

const action = (id: string): Choice => ({ id, name: id, imgs: `${id}.png`, selfBuild: id === 'z' })
const item = (actionId: string, more: Partial<CourseItem> = {}): CourseItem => ({
  actionId,
  name: actionId,
  imgs: `${actionId}.png`,
  selfBuild: actionId === 'z',
  countUnit: '计时',
  actionCount: 10,
  ...more,
})
const tuned = (id: string) => item(id, { countUnit: '计数', actionCount: 20, weights: 5 })

it.each([
  [
    'adds in the order of the taps',
    'zc',
    undefined,
    [tuned('a'), tuned('b'), item('z'), item('c')],
  ],
  ['leaves out what was tapped twice', 'cdc', undefined, [tuned('a'), tuned('b'), item('d')]],
  ['adds nothing that the group holds', 'bc', undefined, [tuned('a'), tuned('b'), item('c')]],
  ['replaces by the last tap, with fresh values', 'cd', 0, [item('d'), tuned('b')]],
  ['keeps a replacement that is tapped twice', 'cc', 1, [tuned('a'), item('c')]],
])('%s', (_, taps, actIndex, expected) => {
  const items = [tuned('a'), tuned('b')]
  const chosen = [...taps].reduce<Choice[]>(
    (before, id) => afterTap(before, action(id), actIndex !== undefined),
    [],
  )
  writeInto(items, chosen, actIndex)
  expect(items).toEqual(expected)
})
