import { genSig } from '@/api/account'
import { logOut } from '@/api/common'
import { globalData } from '@/common/globalData'
import { storedUser, userId } from '@/common/profile'
import { endRecordings, getSoundList } from '@/common/recording'
import { resetSession } from '@/common/resetSession'
import { keepTrying } from '@/config/keepTrying'
import { isEndedByUser } from '@/config/login'
import { directRequest } from '@/config/request'
import { Failure, ignoreFailure } from '@/host/failure'
import { parseJson } from '@/host/json'
import { getStored, setStored } from '@/host/storage'
import { wait } from '@/host/wait'
import { disconnect } from './connect'
import { kickOutNotice } from './kickOutNotice'

const { _tim } = globalData

const attempts = 4
const pause = 1500

/**
 * Logs the signed-in user in to the service of live rooms, at launch and after every login. False:
 * nobody is signed in.
 */
export function loginTim() {
  const id = userId()
  if (!id) return false
  void login(id)
}

/** With which the user was signed in to the service. */
let knownLogin: string

async function login(id: string) {
  knownLogin = getStored('token')
  listen()
  await _tim.logout()
  for (let attempt = 1; attempt <= attempts; attempt++) {
    const userSig = await signature(id)
    // Meanwhile the user may have signed out.
    if (!userSig || userId() !== id) return
    setStored('userSig', userSig)
    try {
      return await _tim.login({ userID: id, userSig })
    } catch (error) {
      ignoreFailure(error)
      await wait(pause * attempt)
    }
  }
}

/** What proves the user to the service, as soon as there is an answer. */
async function signature(userid: string) {
  const reply = await keepTrying(async () => {
    const answer = await directRequest('GET', genSig.path, { params: { userid } })
    if (answer.statusCode >= 500) throw new Failure('noAnswer', genSig.path)
    return answer
  }).catch(ignoreFailure)
  const isGiven = reply?.statusCode === 200 && String(reply.data.code) === '200'
  return isGiven ? (reply.data.data as string) : undefined
}

let listens = false

function listen() {
  if (listens) return
  listens = true
  _tim.on('SDK_READY', () => {
    void updateProfile()
    readSoon()
  })
  _tim.on('MESSAGE_RECEIVED', readSoon)
  _tim.on('KICKED_OUT', ({ data }) => {
    const login = getStored('token')
    // Whoever has signed in since, in another tab, isn't meant.
    const isNews = data.type === 'multipleAccount' && login === knownLogin && !isEndedByUser(login)
    if (isNews) void signOutHere()
  })
}

async function updateProfile() {
  const { name, avatar, phone } = storedUser()
  const profile = { nick: name, avatar, role: 0, selfSignature: phone ?? '' }
  await _tim.updateMyProfile(profile).catch(ignoreFailure)
}

const administrator = 'C2Cadministrator'

let planned: ReturnType<typeof setTimeout> | undefined

/** The flood of a busy room shares one look, not one a line. */
function readSoon() {
  planned ??= setTimeout(() => {
    planned = undefined
    void readAdministrator()
  }, 500)
}

/** The backend's own messages aren't shown anywhere: they must not stay unread. */
async function readAdministrator() {
  try {
    const { data } = await _tim.getMessageList({ conversationID: administrator, count: 1 })
    const [message] = data.messageList
    if (!message || message.isRead) return
    const { courseTime } = (parseJson(message.payload.data ?? '') ?? {}) as { courseTime?: string }
    if (courseTime) await _tim.setMessageRead({ conversationID: administrator })
  } catch (error) {
    ignoreFailure(error)
  }
}

/** Reports of a throw-out that come within this time start one sign-out. */
const latchTime = 1000
let signingOut = false

/** The account signed in on another phone: it leaves the backend and this phone. */
async function signOutHere() {
  if (signingOut) return
  signingOut = true
  await Promise.all([leaveBackend(), wait(latchTime)]).finally(() => (signingOut = false))
}

async function leaveBackend() {
  const token = getStored('token')
  await endRecordings()
  const reply = await keepTrying(() => directRequest('GET', logOut.path)).catch(ignoreFailure)
  // Somebody may have signed in again meanwhile.
  if (getStored('token') !== token) return
  if (reply?.statusCode !== 200) return getSoundList(1)
  void _tim.logout()
  if (!(await resetSession('kickedOut'))) return
  disconnect({ receivePush: false })
  kickOutNotice(token ?? undefined)
}
