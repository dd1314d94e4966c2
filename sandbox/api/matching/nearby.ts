import { locationSubmit } from '../../../src/api/pairLink'
import { answer } from '../../answer'
import { reportPosition } from '../../world/matching/whereabouts'

answer(locationSubmit, ({ user, body }) => reportPosition(user.id, body))
