import { personalData, personalDatau } from '../../../src/api/mine'
import { answer } from '../../answer'
import { personalDataOf, savePersonalData } from '../../world/account/personalData'

answer(personalData, ({ user }) => personalDataOf(user))

answer(personalDatau, ({ user, body }) => savePersonalData(user, body))
