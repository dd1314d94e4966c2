import { informCauseList, informSave } from '../../../src/api/community'
import { answer } from '../../answer'
import { causesOf, complain } from '../../world/safety/complaints'

answer(informCauseList, ({ query }) => causesOf(Number(query.type)))
answer(informSave, ({ user, body }) => complain(user.id, body))
