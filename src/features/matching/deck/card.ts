import type { PairLinkCandidate } from '@/api/pairLink'
import type { Verdict } from '../swipe'

export interface Card extends PairLinkCandidate {
  tags: string[]
}

/** A card has left the pile. There is none when a button was pressed on an empty pile. */
export interface Thrown {
  currentIndex: number
  currentItem: Card | null
  type: Verdict
}

export const withTags = (candidate: PairLinkCandidate): Card => ({
  ...candidate,
  tags: [candidate.starSign, ...candidate.sportsPreferenceList].filter(Boolean),
})
