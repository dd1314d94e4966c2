import { studentMycoach, unbindingCoach, userTrainingPageByUserId } from '../../../src/api/mine'
import { addCoach } from '../../../src/api/mineSettings'
import { answer, page, refuse } from '../../answer'
import { coachWith } from '../../world/booking/coaches'
import { bind, bondsOf, unbind } from '../../world/booking/students'
import { kindOf } from '../../world/orders/stages'
import { bodyOf, trainingOf } from '../../world/safety/coachRecords'
import { cityCode } from '../../world/shell/regions'
import { lessonsOf } from '../../world/sport/days'

answer(addCoach, ({ body, user }) => bind(user.id, coachWith(body.coachId).id))
answer(unbindingCoach, ({ query, user }) => unbind(user.id, query.coachId))

answer(studentMycoach, ({ query, user }) => {
  const coaches = bondsOf(user.id).map(({ coachId }) => {
    const { id, avatar, name, district } = coachWith(coachId)
    return {
      userId: id,
      avatar,
      coachShowName: name,
      realName: name,
      area: cityCode(district.code),
    }
  })
  return page(coaches.reverse(), query)
})

answer(userTrainingPageByUserId, ({ body, query, user }) => {
  if (body.userId !== user.id) refuse('只能查看自己的训练记录')
  const coach = coachWith(body.coachId)
  const records = lessonsOf(user.id).flatMap((order) => {
    const training = order.coach?.id === coach.id && trainingOf(order)
    if (!training || !training.courseTime.startsWith(`${body.date}-`)) return []
    return {
      trainingRecordDate: training.courseTime,
      orderNo: order.number,
      typeTrans: order.kind === kindOf.door ? '教练到家' : '自由教练',
      hasBodyRecord: Boolean(bodyOf(order)),
      courseName: training.courseName,
      coachName: coach.name,
      trainingIntensity: training.trainingIntensity,
    }
  })
  records.sort((a, b) => b.trainingRecordDate.localeCompare(a.trainingRecordDate))
  return page(records, query)
})
