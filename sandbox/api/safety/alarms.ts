import { saveNewAlarmRecord } from '../../../src/api/common'
import { textMessage } from '../../../src/api/safety'
import { answer } from '../../answer'
import { oncePerAlarm, raiseAlarm, tellContacts } from '../../world/safety/alarms'

answer(saveNewAlarmRecord, ({ user, body, header }) =>
  oncePerAlarm('record', user.id, header('raisedAt'), () => raiseAlarm(user.id, body)),
)
answer(textMessage, ({ user, query, header }) =>
  oncePerAlarm('message', user.id, header('raisedAt'), () =>
    tellContacts(user, query.emergencyPhone.split(',').filter(Boolean), query.address),
  ),
)
