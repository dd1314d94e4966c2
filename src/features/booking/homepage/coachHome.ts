import type { CoachHome } from '@/api/booking'
import { shortened } from '@/common/shortened'

const listIn = (joined: string | null) => joined?.split(',').filter(Boolean) ?? []

/** The backend's record, ready to be shown. */
export function shownCoach(coach: CoachHome) {
  const areasExpertiseName = listIn(coach.areasExpertiseName)
  return {
    ...coach,
    areasExpertiseName,
    areasExpertiseNames: areasExpertiseName.join('、'),
    scoreStars: (Number(coach.scoreStars) || 0).toFixed(1),
    certificationUrls: listIn(coach.certificationUrl),
    honorInfo: listIn(coach.honorInfo),
    caseInfo: listIn(coach.caseInfo),
    coachPhoto: (coach.coachPhoto ?? []).filter((address) => !address.endsWith('.mp4')),
  }
}

export type ShownCoach = ReturnType<typeof shownCoach>

const longestMotto = 58

/** As much of a motto as a homepage's head has room for. */
export const shortMotto = (motto: string) => shortened(motto, longestMotto)
