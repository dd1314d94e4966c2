import type { CircleInfo } from '@/api/circle'

/** A circle with its pictures as a list. */
export type ShownCircle = Omit<CircleInfo, 'showImg'> & { showImg: string[] }

export const picturesOf = ({ showImg }: CircleInfo) => (showImg ?? '').split(',').filter(Boolean)

export const isPrivate = (circle: Pick<CircleInfo, 'isPrivate'>) => Number(circle.isPrivate) === 1

export const isJoinCode = (text: string) => /^\d{4}$/.test(text)

/** "18/50" */
export const headcount = (circle: Pick<CircleInfo, 'membersAddNumber' | 'membersNumber'>) =>
  `${circle.membersAddNumber || 0}/${circle.membersNumber || 0}`
