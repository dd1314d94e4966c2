import { dayjs } from '../beijing'
import { storedUser } from '../profile'
import type { Configuration } from './protocol'

interface SharedState extends Configuration {
  /** The device mark: which scale was heard last. */
  deviceIdOfLastMeasurement: string
  /** The user's body, 0 for what isn't known. `sex` is 1 for a man, 2 for a woman. */
  readonly information: Record<'height' | 'age' | 'sex' | 'waistline' | 'hipline', number>
  /** `coefficient` turns the scale's unit into the one that is shown. */
  starSetting: { coefficient: number }
  sessionId: string
  /** At the scale cloud: 0 a login may start, 1 logged in. */
  loginstate: 0 | 1
}

/** The stored user tells an age only through the birthday inside an ID number. */
function ageIn(idCard = '') {
  const birthday = /^\d{6}(\d{8})\d{3}[\dX]$/i.exec(idCard)?.[1]
  return birthday ? dayjs().diff(birthday, 'year') : 0
}

/** One for the whole app and for all scales: each message may change how the next one is read. */
export const ScaleSharedState: SharedState = {
  deviceDecimal: 1,
  deviceUnit: 'Kg',
  deviceIdOfLastMeasurement: '',
  get information() {
    const { height, sex, idCard } = storedUser()
    return {
      height: Number(height) || 0,
      age: ageIn(idCard),
      sex: Number(sex) || 0,
      waistline: 0,
      hipline: 0,
    }
  },
  starSetting: { coefficient: 1 },
  sessionId: '',
  loginstate: 0,
}
