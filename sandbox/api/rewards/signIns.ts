import { signToday } from '../../../src/api/mineSettings'
import { answer } from '../../answer'
import { hasSignedToday } from '../../world/rewards/signIns'

// Of whoever asks, whatever `userId` says.
answer(signToday, ({ user }) => hasSignedToday(user.id))
