import { otherList } from '@/api/driftNotes'
import { userId } from '@/common/profile'
import { countRecords } from '@/common/records'

/** Tells whether a mood note has been published. */
export const countOwnMoods = () =>
  countRecords((page) => otherList({ params: { ...page, uid: userId() } }))
