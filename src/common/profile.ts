import { computed } from 'vue'
import { userInfoByAuth, type LoginReply, type UserInfo } from '@/api/account'
import { onShow, relaunch } from '@/host/pages'
import { ignoreFailure } from '@/host/failure'
import { followLine } from '@/host/line'
import { getStored, setStored } from '@/host/storage'

/**
 * The signed-in user as stored: the profile, or the login's reply until the first refresh. That
 * reply has no `id`, which tells that the fitness profile is still to be added.
 */
export type StoredUser = Partial<UserInfo> & Partial<Pick<LoginReply, 'user_id'>>

/** The living record: whatever shows it follows each refresh and each save. */
export const storedUser = (): Readonly<StoredUser> => getStored('userInfo') || {}

export const userId = () => storedUser().id ?? storedUser().user_id ?? ''

/** Between a first login and its fitness profile the login's reply must stay. */
const awaitsProfile = () => Boolean(getStored('invitCode')) && !storedUser().id

/** Questions for the profile are counted. Up to `settled`, their replies are too old to be taken. */
let asked = 0
let settled = 0
/** The latest one had no reply. */
let isDue = false

/** Answers what is stored when that is newer than the reply. */
async function askProfile(): Promise<StoredUser | false> {
  const question = ++asked
  isDue = true
  const profile = await userInfoByAuth()
  isDue = false
  if (question <= settled) return storedUser()
  settled = question
  return profile
}

/** For `whatBecame`, where the user's record tells: `{ isRealName: 1 }`. */
export const profileHas = (wanted: Partial<UserInfo>) => async () => {
  const profile = await userInfoByAuth()
  const fields = Object.keys(wanted) as (keyof UserInfo)[]
  return profile && fields.every((field) => profile[field] === wanted[field])
}

/** Fetches the profile and stores it whole. Answers what is stored then. */
export async function refreshProfile() {
  const profile = await askProfile()
  if (profile && !awaitsProfile()) setStored('userInfo', profile)
  return storedUser()
}

followLine(() => {
  if (isDue && getStored('token')) refreshProfile().catch(ignoreFailure)
})

/**
 * To be called after every save that changes the user's record: `changes` show at once, and no
 * profile that was asked for before undoes them. What else has changed is fetched; if that fails,
 * the save has succeeded all the same.
 */
export function profileSaved(changes: StoredUser = {}) {
  if (!getStored('token')) return
  settled = asked
  setStored('userInfo', { ...storedUser(), ...changes })
  refreshProfile().catch(ignoreFailure)
}

/** The profile for a page that shows its flags: refreshed at every show. */
export function useProfile() {
  onShow(() => void refreshProfile().catch(ignoreFailure))
  return computed(storedUser)
}

/**
 * The same for the pages that need to know the user: without a fitness profile after a first
 * login, its form replaces them.
 */
export async function refreshOrAskProfile() {
  const user = await refreshProfile()
  if (!user.sex && getStored('invitCode')) {
    void relaunch('subPackages/order/orderPersonInfo')
  }
  return user
}

/**
 * The strictest way, for the home tab: an empty reply leads to the login, and any profile without
 * a sex to its form. Nothing happens once `isWanted` says no.
 */
export async function requireProfile(isWanted: () => boolean) {
  const profile = await askProfile()
  if (!isWanted()) return undefined
  if (!profile || !Object.keys(profile).length) return void relaunch('subPackages/login/other')
  if (!profile.sex) {
    setStored('invitCode', '1')
    void relaunch('subPackages/order/orderPersonInfo')
  }
  if (profile.sex || !awaitsProfile()) setStored('userInfo', profile)
  return profile
}
