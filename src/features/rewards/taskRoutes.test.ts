// @vitest-environment phone
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { treadmill } from '@/api/sports'
import { getStored, setStored } from '@/host/storage'
import { useStore } from '@/store'
import { make } from './taskRoutes'

const opened = vi.hoisted((): string[] => [])
vi.mock('@/host/pages', async (original) => ({
  ...(await original<object>()),
  push: (route: string) => opened.push(route),
  switchTab: (route: string) => opened.push(`tab ${route} ${getStored('linkcommunity')}`.trim()),
}))

it.each<[number, string?, number?]>([
  [1, 'subPackages/sport/cityRun', 1],
  [2, 'subPackages/sport/cityRun', 2],
  [3, 'subPackages/sport/cityRun', 3],
  [4, 'subPackages/community/release_video'],
  [5, 'subPackages/coachOrUser/coachList'],
  [6],
  [7, 'subPackages/food/detail'],
  [8, 'tab pages/community/index'],
  [10, 'subPackages/sport/index'],
  [15, 'subPackages/dd/index'],
  [17, 'tab pages/community/index 6'],
  [18, 'subPackages/train/index'],
  [19, 'subPackages/coachOrUser/coachList'],
])('a task of type %i leads to %s', (type, route, movementType = 4) => {
  setActivePinia(createPinia())
  useStore().addmovementType({ movementType: treadmill.moveType })
  setStored('linkcommunity', '')
  opened.length = 0
  make(type)
  expect(opened).toEqual(route ? [route] : [])
  expect(useStore().movementType).toBe(movementType)
})
