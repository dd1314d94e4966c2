import type { ProjectTypeParent } from '@/api/sport'

/** The families of sports by their `ProjectTypeParent`. Running includes the treadmill. */
export const families: { type: ProjectTypeParent; name: string }[] = [
  { type: 0, name: '跑步' },
  { type: 1, name: '徒步' },
  { type: 2, name: '骑行' },
]
