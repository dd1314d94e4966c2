import { isNumeric, isText, optional, recordOf } from '@/common/query'

interface QuotedMedium {
  id?: string | null
  url: string
  /** As a note has it: text or a number. */
  mediaType: number | string
  /** In ms. */
  duration?: number | string | null
}

/** A mood note that a message comments on, with its first medium. */
export interface Quote {
  id: string
  content?: string | null
  medium?: QuotedMedium | null
}

const isQuote = recordOf<Quote>({
  id: isText,
  content: optional(isText),
  medium: optional(
    recordOf<QuotedMedium>({
      id: optional(isText),
      url: isText,
      mediaType: isNumeric,
      duration: optional(isNumeric),
    }),
  ),
})

/** Of what a link or another phone sent. One without an id is none. */
export const quoteIn = (value: unknown) => (isQuote(value) && value.id ? value : undefined)

/** The storage's still of a video. */
export const coverOf = (video: string) => `${video}?x-workflow-graph-name=xxx-1`
