import { get, post, postOnce } from './endpoint'
import type { Flag, Numeric, Role, Sex, UsageEvent } from './model'

/** Signing in with the number of the phone's own SIM card. */
interface CarrierLogin {
  grant_type: 'verify'
  platform: 'app' | ''
  code: 'aliyun'
  scope: 'all'
  /** What the carrier vouches for the number with. */
  token: string
  /** The channel from which the app was installed. */
  drainageChannel?: string
}

interface SmsLogin {
  grant_type: 'sms'
  /** The 6 digits that the user typed. */
  value: string
  phone: string
  /** Of the sent code, from `sendValidate`. */
  id: string
  platform: 'app'
  code: 'all'
  scope: 'all'
  port_name: ''
  drainageChannel?: string
}

export interface LoginReply {
  access_token: string
  user_id: string
  detail: {
    /** Opens the chat service. Empty when the backend has none. */
    rongToken: string
    /** 1 on the account's first login. */
    isFirstLogin: number
  }
}

/** The signed-in user. */
export interface UserInfo {
  id: string
  name: string
  nickName: string
  avatar: string
  /** In full. Pages show it masked. */
  phone: string
  appRole: Role
  /** Empty until the fitness profile is filled in. */
  sex?: Sex | null
  /** In cm. 0 or empty until the user gives it. */
  height?: Numeric | null
  /** In kg. */
  weight?: Numeric | null
  /** 0: the account is banned. */
  status: number
  /** Whether the real-name check has passed; it brings `realName` and `idCard`. */
  isRealName: Flag
  realName?: string
  idCard?: string
  /** Minors mode is on. */
  isAdolescentModel: Flag
  /** A password for minors mode exists. */
  isNotAgePass: Flag
  /** An emergency contact exists. */
  isUrgencyList: Flag
  issetWithdrawPassword: Flag
  /** Who demonstrates the training actions. */
  trainSex: Sex
  /** The text of the level chip. */
  level: string
  achievementCount: number
  /** Memberships: booking coaches, drift notes, partner matching. */
  sorvekUserRight: boolean
  dongDongRight: boolean
  pairLinkRight: boolean
}

/** The verdict on a phone number or a code. It comes as a success either way. */
export interface CheckReply {
  checkFlag: boolean
  /** Why not, for the user. */
  failMessage?: string
  /** The pass to the next step of a phone change, sent there as the header `accessToken`. */
  accessToken?: string
}

export interface TrainingGoal {
  id: string
  goalName: string
}

/** An SMS code as typed, with the id under which it was sent. */
interface SmsCode {
  code: string
  uuid: string
}

/** Signs in. The fields travel in the query; a carrier login repeats them in the body. */
export const token = post<Partial<CarrierLogin>, LoginReply, CarrierLogin | SmsLogin>(
  '/qen-auth/oauth/token',
)

/** Sends a code by SMS. Its id goes back with the code that the user types. */
export const sendValidate = post<{ phone: string }, { id: string }>(
  '/qen-resource/sms/endpoint/send-validate',
)

/** Saves the sex in the body profile of a new user. */
export const userBodyRecord = post<{ sex: Sex }, void>('/qen-health/api/body-profile/update')

/** The user's signature for the chat rooms of live classes. */
export const genSig = get<{ userid: string }, string>('/qen-live/userSig/genSig')

/** The profile of the signed-in user; false when the login has expired. */
export const userInfoByAuth = get<object, UserInfo | false>('/qen-user/user/userInfoByAuth')

/** Checks a code sent to the account's current number. */
export const changeCheck = post<SmsCode & { phone: string }, CheckReply>(
  '/qen-user/app/user/phone/changeCheck',
)

/** Moves the account to a new number. */
export const phoneChange = postOnce<SmsCode & { phone: string }, CheckReply>(
  '/qen-user/app/user/phone/change',
)

/** Whether the account may move to this number, before a code is sent there. */
export const beforeGetCode = post<{ phone: string }, CheckReply>(
  '/qen-user/app/user/phone/beforeGetCode',
)

/** Sets the first withdraw password. */
export const password = postOnce<{ password: string }, void>(
  '/qen-user/api/wallet/withdraw/password',
)

/** Changes the withdraw password by the old one. */
export const passwordEdit = postOnce<{ password: string; oldPassword: string }, void>(
  '/qen-user/api/wallet/withdraw/password/edit',
)

/** Sets a new withdraw password after an SMS check. */
export const passwordReset = postOnce<{ password: string; smsCodeId: string }, void>(
  '/qen-user/api/wallet/withdraw/password/reset',
)

/** Deletes the account for good. */
export const accountRemove = postOnce<SmsCode, void>('/qen-user/user/accountRemove')

/** Reports that a page of the first run was seen. */
export const makePoint = post<UsageEvent, void>('/qen-report/data-collect/app_page/event')

/** What users train for. */
export const getGoalList = get<object, TrainingGoal[]>('/qen-user/v2/api/user/training/goal/list')

/** Saves what the user trains for. */
export const submitGoal = post<{ trainingGoals: TrainingGoal[] }, void>(
  '/qen-user/v2/api/user/training/goal/setup',
)
