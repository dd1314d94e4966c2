import { saveNewAlarmRecord } from '../../../src/api/common'
import { textMessage } from '../../../src/api/safety'
import { answer } from '../../answer'
import { raiseAlarm, tellContacts } from '../../world/safety/alarms'

answer(saveNewAlarmRecord, ({ user, body }) => raiseAlarm(user.id, body))
answer(textMessage, ({ user, query }) =>
  tellContacts(user, query.emergencyPhone.split(',').filter(Boolean), query.address),
)
