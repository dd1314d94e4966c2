import { processProgressDetail, putPathAttach } from '../../../src/api/common'
import { userTrainingPageByUserId } from '../../../src/api/mine'
import { sendUserInfo } from '../../../src/api/mineSettings'
import * as api from '../../../src/api/order'
import { textMessage } from '../../../src/api/safety'
import { userWith } from '../../world/account/accounts'
import { addContact } from '../../world/account/contacts'
import { coaches } from '../../world/booking/coaches'
import type { Order } from '../../world/orders/orders'
import { bodyOf, trainingOf } from '../../world/safety/coachRecords'
import { complaintsOf } from '../../world/safety/complaints'
import { earlierLessons } from '../../world/safety/earlierLessons'
import { demoFitness, saveFitness } from '../../world/safety/fitness'
import { saveScreening } from '../../world/safety/screenings'
import { sendProfile } from '../../world/safety/sentProfiles'
import { owner, row } from '../row'
import { named, orderAt } from './orders'

const recorded = () => earlierLessons().findLast(bodyOf)!
const ofRecorded = () => named(recorded())
const response = [1, 2, 3, 4, 5, 6, 7].map((questionSeq) => ({
  questionSeq,
  yesNo: false,
  response: '',
}))

function screened(order: Order) {
  saveScreening(order, response, '')
  return named(order)
}

export const rows = [
  row(api.saveResponse, () => ({ ...named(orderAt('door', 'ready')), response })),
  row(api.getResponse, () => ({ ...screened(orderAt('door', 'ready')), version: 'v1' })),
  row(api.startLessons, () => screened(orderAt('door', 'ready'))),
  row(api.startLessonsite, () => screened(orderAt('gym', 'ready'))),
  row(putPathAttach, () => ({ data: JSON.stringify([named(orderAt('door', 'running'))]) })),

  row(api.TrainRecordDetail, ofRecorded),
  row(api.userBodyRecordDetail, ofRecorded),
  row(api.currentOrderHasFillBodyRecord, ofRecorded),
  row(api.echoUserBaseInfo, ofRecorded),
  row(userTrainingPageByUserId, () => ({
    userId: owner,
    coachId: recorded().coach!.id,
    date: trainingOf(recorded())!.courseTime.slice(0, 7),
  })),

  row(api.getFitnessInfo, () => ({ uid: owner })),
  row(api.getInfo, () => ({ id: sendProfile(owner, coaches[0].id) })),
  row(api.getInfo2, ofRecorded),
  row(sendUserInfo, () => (asker) => {
    saveFitness(asker, demoFitness)
    return { ...ofRecorded(), uid: coaches[0].id }
  }),

  row(processProgressDetail, () => complaintsOf(owner)[0]),
  row(textMessage, () => {
    addContact(userWith(), { name: '苏妈妈', mobile: '13700002222' })
    return { emergencyPhone: '13700002222', userPhone: userWith().phone }
  }),
]
