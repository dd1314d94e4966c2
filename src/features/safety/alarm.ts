import { emergencyContactList, saveNewAlarmRecord, type AlarmRecord } from '@/api/common'
import { textMessage } from '@/api/safety'
import { storedUser } from '@/common/profile'
import { keepTrying } from '@/config/keepTrying'
import { newKey } from '@/config/sendOnce'
import { dial } from '@/host/calls'
import { answered, ignoreFailure, isFinalRefusal, onFailure } from '@/host/failure'
import { showLoading, toast } from '@/host/overlays'
import { getStored } from '@/host/storage'
import { wait } from '@/host/wait'

/** Ms that the record has before the call: a browser lets a tap dial only for so long. */
const headStart = 2000
/** An overloaded backend may refuse, in any words, what it takes a moment later. */
const mostRefusals = 10

/** The login whose alarm the backend or the contacts don't know of yet. */
let underWay: string | undefined
/** The record is still given its head start. */
let isCallDue = false
/** Where the user was last seen. */
let place: () => Promise<AlarmRecord>

function call110() {
  isCallDue = false
  dial('110')
}

/**
 * Calls 110, whatever becomes of the rest: the alarm's record goes first, the contacts' SMS beside
 * the call, and both are tried again. Who calls again meanwhile raises no second alarm.
 */
export async function raiseAlarm(here: typeof place) {
  place = here
  const login = getStored('token')
  if (underWay === login) return call110()
  underWay = login
  isCallDue = true
  // By it the backend knows an alarm again whose reply was lost.
  const options = { key: newKey() }

  let onTried = () => undefined as void
  const tried = new Promise<void>((resolve) => (onTried = resolve))
  const recorded = deliver(async () => {
    await saveNewAlarmRecord(await place(), options).finally(onTried)
  }).catch(ignoreFailure)
  await Promise.race([tried, wait(headStart)]).finally(showLoading('正在呼叫110'))
  if (isCallDue) call110()

  const told = deliver(() => tellContacts(options), '网络异常，恢复后将短信通知紧急联系人').catch(
    onFailure((failure) => {
      if (failure?.kind === 'signedOut') toast('登录已过期，没有人收到短信')
    }),
  )
  await Promise.all([recorded, told])
  if (underWay === login) underWay = undefined
}

async function tellContacts(options: { key: string }) {
  const contacts = answered(await emergencyContactList()) ?? []
  if (!contacts.length) return toast('您还没有紧急联系人，没有人收到短信')
  const { realName, phone: userPhone = '' } = storedUser()
  const { address } = await place()
  const emergencyPhone = contacts.map(({ mobile }) => mobile).join(',')
  await textMessage({ params: { address, emergencyPhone, realName, userPhone }, ...options })
  toast('操作成功')
}

/** Ends when it was done, or when trying again is in vain. */
function deliver(send: () => Promise<unknown>, saying?: string) {
  let refusals = 0
  const isFinal = (error: unknown) => isFinalRefusal(error) && ++refusals === mostRefusals
  return keepTrying(send, { isFinal, saying })
}
