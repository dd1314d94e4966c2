import { female } from '../../../src/api/model'
import type { FitnessProfile } from '../../../src/api/order'
import { accountById, demoUser, type Account } from '../account/accounts'
import { seeded } from '../state'

export const trainingGoals = [
  { id: '1871000000000000101', goalName: '减脂塑形' },
  { id: '1871000000000000102', goalName: '增肌' },
  { id: '1871000000000000103', goalName: '体态改善' },
  { id: '1871000000000000104', goalName: '产后恢复' },
  { id: '1871000000000000105', goalName: '提升体能' },
  { id: '1871000000000000106', goalName: '康复训练' },
]

export const demoFitness: Readonly<FitnessProfile> = {
  coachStyle: '鼓励陪伴型',
  dailyActivityLevel: '久坐',
  height: '168',
  weight: '55.5',
  injuryHistory: '无',
  injuryDescription: '',
  trainingTarget: '减脂塑形',
  trainingTargetId: '1871000000000000101',
  experienceLevel: '初学者',
  sex: female,
}

/** What coaches read before a lesson, by the account. */
const profiles = seeded(() => new Map<string, FitnessProfile>([[demoUser.id, { ...demoFitness }]]))

/** "1990-03-07", from the identity card. No page asks for it, so without a card nobody knows it. */
export const birthdayOf = ({ idCard }: Account) =>
  /^\d{6}(\d{4})(\d\d)(\d\d)/
    .exec(idCard ?? '')
    ?.slice(1)
    .join('-') ?? ''

/** Sex, height and weight are the account's, wherever they were changed last. */
export function fitnessOf(userId: string): FitnessProfile | undefined {
  const profile = profiles().get(userId)
  const account = accountById(userId)
  if (!profile || !account) return undefined
  const { sex, height, weight } = account
  return {
    ...profile,
    sex: sex ?? profile.sex,
    height: String(height ?? ''),
    weight: String(weight ?? ''),
  }
}

export const forgetFitness = (userId: string) => void profiles().delete(userId)

/** Keeps the profile; the account's sex, height and weight follow it. */
export function saveFitness(userId: string, profile: FitnessProfile) {
  const { trainingTargetId = fitnessOf(userId)?.trainingTargetId } = profile
  profiles().set(userId, { ...profile, trainingTargetId })
  const { sex, height, weight } = profile
  Object.assign(accountById(userId)!, { sex, height, weight })
}
