import { getShareData } from '../../../src/api/sport'
import { answer } from '../../answer'
import { workoutForPartners } from '../../world/matching/pairs'
import { detailOf } from '../../world/sport/views'
import { workoutWith } from '../../world/sport/workouts'

answer(
  getShareData,
  ({ query: { recordId } }) => {
    const partners = workoutForPartners(recordId)
    return partners ? { ...detailOf(partners), trackList: [] } : detailOf(workoutWith(recordId))
  },
  { open: true },
)
