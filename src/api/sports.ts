import type { MoveType, ProjectType, ProjectTypeParent, SportTrackState } from './sport'

export interface Sport {
  /** The app's code. */
  moveType: MoveType
  /** The backend's codes: the sport, and its family. */
  projectType: ProjectType
  projectTypeParent: ProjectTypeParent
  /** Also in usage reports. */
  name: string
  /** What one does, as in "跑步用时". */
  doing: string
  /** For `pic`. */
  icon: string
  /** Whether it leaves a track. */
  isOutdoors: boolean
}

export const sports = {
  1: {
    moveType: 1,
    projectType: 0,
    projectTypeParent: 0,
    name: '户外跑',
    doing: '跑步',
    icon: 'action/huwaipao.png',
    isOutdoors: true,
  },
  2: {
    moveType: 2,
    projectType: 1,
    projectTypeParent: 1,
    name: '徒步',
    doing: '徒步',
    icon: 'action/tubu.png',
    isOutdoors: true,
  },
  3: {
    moveType: 3,
    projectType: 2,
    projectTypeParent: 2,
    name: '骑行',
    doing: '骑行',
    icon: 'action/qiX.png',
    isOutdoors: true,
  },
  4: {
    moveType: 4,
    projectType: 3,
    projectTypeParent: 0,
    name: '跑步机',
    doing: '跑步',
    icon: 'action/paobuji.png',
    isOutdoors: false,
  },
} as const satisfies Record<MoveType, Sport>

export const { 1: outdoorRun, 2: hike, 3: ride, 4: treadmill } = sports

const all: Sport[] = Object.values(sports)

/** By the app's code, as a query or the store holds it. */
export const sportIn = (code: unknown) => all.find(({ moveType }) => `${moveType}` === String(code))

/** Whether the backend holds a workout open. One on the treadmill has no track. */
export const isOpen = ({ projectType, trid }: SportTrackState) =>
  projectType === treadmill.projectType || Boolean(trid)

/** By the backend's code. */
export const sportOf = (projectType: ProjectType) => all[projectType]

/** The families of sports by their `ProjectTypeParent`. Running includes the treadmill. */
export const families: { type: ProjectTypeParent; name: string }[] = [
  { type: 0, name: '跑步' },
  { type: 1, name: '徒步' },
  { type: 2, name: '骑行' },
]

/** The record that the backend keeps for trying out the shared page. */
export const sampleRecordId = '1768204937516482562'
