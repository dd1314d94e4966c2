import { getDiaryAward } from '../../../src/api/driftNotes'
import { answer } from '../../answer'
import { hasDiaryAward } from '../../world/notes/diaryAward'

answer(getDiaryAward, ({ user }) => ({ status: hasDiaryAward(user.id) ? 1 : 0 }) as const)
