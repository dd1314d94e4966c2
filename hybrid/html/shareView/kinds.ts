import type { ProjectType } from '@/api/sport'
import { sportOf } from '@/api/sports'

/** A day's steps can be shared too, though they are no sport. */
const steps = 4

/** What a record is called. */
export const backType = (projectType: number) =>
  projectType === steps ? '步数' : (sportOf(projectType as ProjectType)?.name ?? '')
