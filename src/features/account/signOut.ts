import { logOut } from '@/api/common'
import { disconnect } from '@/chat/connect'
import { removeStored } from '@/host/storage'
import { getSoundList } from '@/common/recording'
import { resetSession } from '@/common/resetSession'
import { getLine } from '@/common/usage'

/** Without push: the phone hears nothing more of the user's chats. */
function leaveChat() {
  disconnect({ receivePush: false })
  removeStored('rongCloudToken')
}

// The lesson poll ends before the login does: its next question would count as an expired login.

/** From the settings. When the backend refuses, the user stays signed in, the chat too. */
export async function signOutFromSettings() {
  getSoundList(3)
  void getLine('user_off_line')
  await logOut()
  if (await resetSession('settings')) leaveChat()
}

/** From the account page. When the backend refuses, the user stays signed in without the chat. */
export async function signOutFromAccount() {
  getSoundList(3)
  leaveChat()
  await logOut()
  await resetSession('account')
}

/** The account is gone, and its login with it. */
export async function signOutDeleted() {
  leaveChat()
  await resetSession('deletion')
}
