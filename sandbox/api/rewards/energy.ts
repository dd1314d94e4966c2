import { getScheduleApi } from '../../../src/api/home'
import { answer } from '../../answer'
import { energyProgress } from '../../world/rewards/energy'

answer(getScheduleApi, ({ user }) => ({ schedule: energyProgress(user.id) }))
