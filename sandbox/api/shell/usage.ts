import { makePoint } from '../../../src/api/account'
import * as common from '../../../src/api/common'
import { ddEvent } from '../../../src/api/driftNotes'
import { markingPoints } from '../../../src/api/mineSettings'
import { answer } from '../../answer'

/** What the app reports about its use is thanked for and forgotten. */
const reports = [
  common.activityClick,
  common.coachClick,
  common.coachHomeClick,
  common.diaryClick,
  common.dietClick,
  common.energyClick,
  common.guagualeClick,
  common.indexPageClick,
  common.lessonOrderClick,
  common.matchClick,
  common.mineClick,
  common.motionClick,
  common.taskClick,
  ddEvent,
  makePoint,
  markingPoints,
]
for (const report of reports) answer(report, () => undefined, { open: true })
