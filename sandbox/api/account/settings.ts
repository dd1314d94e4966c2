import { updateTrainSex } from '../../../src/api/mineSettings'
import { answer } from '../../answer'

answer(updateTrainSex, ({ user, body: { trainSex } }) => {
  user.trainSex = trainSex === 1 ? 1 : 2
})
