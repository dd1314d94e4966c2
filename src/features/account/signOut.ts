import { logOut } from '@/api/common'
import { disconnect } from '@/chat/connect'
import { endLogin } from '@/config/login'
import { removeStored } from '@/host/storage'
import { endRecordings, getSoundList } from '@/common/recording'
import { forgetPieces } from '@/common/recordedPieces'
import { resetSession } from '@/common/resetSession'
import { getLine } from '@/common/usage'

/** Without push: the phone hears nothing more of the user's chats. */
function leaveChat() {
  disconnect({ receivePush: false })
  removeStored('rongCloudToken')
}

/** Ends the login at the backend. When that refuses, the user's lesson goes on being recorded. */
async function endLoginAndLesson() {
  await endRecordings()
  try {
    await endLogin(logOut)
  } catch (error) {
    getSoundList(1)
    throw error
  }
}

/** From the settings. When the backend refuses, the user stays signed in, the chat too. */
export async function signOutFromSettings() {
  void getLine('user_off_line')
  await endLoginAndLesson()
  if (await resetSession('settings')) leaveChat()
}

/** From the account page. When the backend refuses, the user stays signed in without the chat. */
export async function signOutFromAccount() {
  leaveChat()
  await endLoginAndLesson()
  await resetSession('account')
}

/** The account is gone, and its login with it. */
export async function signOutDeleted() {
  leaveChat()
  await forgetPieces()
  await resetSession('deletion')
}
