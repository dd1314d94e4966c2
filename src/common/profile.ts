import { ref } from 'vue'
import { userInfoByAuth, type LoginReply, type UserInfo } from '@/api/account'
import { onShow, relaunch } from '@/host/pages'
import { ignoreFailure } from '@/host/failure'
import { getStored, setStored } from '@/host/storage'

/**
 * The signed-in user as stored: the profile, or the login's reply until the first refresh. That
 * reply has no `id`, which tells that the fitness profile is still to be added.
 */
export type StoredUser = Partial<UserInfo> & Partial<Pick<LoginReply, 'user_id'>>

export const storedUser = (): StoredUser => getStored('userInfo') || {}

export const userId = () => storedUser().id ?? storedUser().user_id ?? ''

/** Between a first login and its fitness profile the login's reply must stay. */
const awaitsProfile = () => Boolean(getStored('invitCode')) && !storedUser().id

/** Grows whenever a fetched profile is stored, for what must follow it. */
export const profileVersion = ref(0)

function keepProfile(profile: UserInfo) {
  setStored('userInfo', profile)
  profileVersion.value++
}

/** Fetches the profile and stores it whole. Answers what is stored then. */
export async function refreshProfile(): Promise<StoredUser> {
  const login = getStored('token')
  const profile = await userInfoByAuth()
  // Meanwhile the user may have signed out, and somebody else in.
  const isStillIn = login && login === getStored('token')
  if (profile && isStillIn && !awaitsProfile()) keepProfile(profile)
  return storedUser()
}

/** The profile for a page that shows its flags: stored at once, refreshed at every show. */
export function useProfile() {
  const user = ref(storedUser())
  const refresh = async () => {
    user.value = await refreshProfile()
  }
  onShow(() => {
    user.value = storedUser()
    refresh().catch(ignoreFailure)
  })
  return { user, refresh }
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
  const login = getStored('token')
  const profile = await userInfoByAuth()
  if (login !== getStored('token') || !isWanted()) return undefined
  if (!profile || !Object.keys(profile).length) return void relaunch('subPackages/login/other')
  if (!profile.sex) {
    setStored('invitCode', '1')
    void relaunch('subPackages/order/orderPersonInfo')
  }
  if (profile.sex || !awaitsProfile()) keepProfile(profile)
  return profile
}
