import { updateTrainSex } from '../../../src/api/mineSettings'
import { female, male } from '../../../src/api/model'
import { answer } from '../../answer'

answer(updateTrainSex, ({ user, body: { trainSex } }) => {
  user.trainSex = trainSex === male ? male : female
})
