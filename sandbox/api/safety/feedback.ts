import { getQuestionnaire, submitQuestionnaire } from '../../../src/api/userBars'
import { answer } from '../../answer'
import { giveFeedback, questionnaireById } from '../../world/safety/feedback'

answer(getQuestionnaire, ({ query }) => questionnaireById(query.id))
answer(submitQuestionnaire, ({ user, body }) =>
  giveFeedback(user.id, body.questionnaireId, body.answers),
)
