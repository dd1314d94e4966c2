import { getShareData } from '../../../src/api/sport'
import { answer } from '../../answer'
import { detailOf } from '../../world/sport/views'
import { workoutWith } from '../../world/sport/workouts'

answer(getShareData, ({ query }) => detailOf(workoutWith(query.recordId)), { open: true })
