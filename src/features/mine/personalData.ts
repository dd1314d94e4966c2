import { personalDatau, type PersonalData } from '@/api/mine'
import type { Numeric, Sex } from '@/api/model'
import { refreshProfile } from '@/common/profile'
import { isText, recordOf } from '@/common/query'
import { ignoreFailure } from '@/host/failure'

/** Saves the whole record. The stored user follows, since chats and workouts read that. */
export async function savePersonalData(record: PersonalData) {
  await personalDatau(record)
  refreshProfile().catch(ignoreFailure)
}

const isMeasure = (value: unknown): value is Numeric | null =>
  value === null || isText(value) || typeof value === 'number'

export const isPersonalData = recordOf<PersonalData>({
  userId: isText,
  avatar: isText,
  userName: isText,
  province: isText,
  city: isText,
  remarks: isText,
  sex: (value): value is Sex | null => value === null || value === 1 || value === 2,
  height: isMeasure,
  weight: isMeasure,
  birthday: isText,
})
