import { coachDetail } from '@/api/booking'
import { getStored } from '@/host/storage'

/** Asking for a coach's homepage also marks their posts as seen. */
export const askCoachHome = (coachId: string) =>
  coachDetail({
    params: {
      coachId,
      latitude: getStored('latitude'),
      longitude: getStored('longitude'),
      readAll: 1,
    },
  })
