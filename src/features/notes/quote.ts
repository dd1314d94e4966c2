import type { MoodNoteMedium } from '@/api/driftNotes'

/** A mood note that a message comments on, with its first medium. */
export interface Quote {
  id: string
  content?: string | null
  medium?: MoodNoteMedium | null
}
