import { coachSwiperList } from '../../../src/api/booking'
import { answer } from '../../answer'
import { bannersIn, launchAdvert } from '../../world/booking/banners'

/** The advert is asked for before a login. */
answer(
  coachSwiperList,
  ({ query }) => (query.type === '4' ? [launchAdvert] : bannersIn(query.cityCode ?? '')),
  { open: true },
)
