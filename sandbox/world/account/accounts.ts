import { role, male, female } from '../../../src/api/model'
import { randomUUID } from 'node:crypto'
import type { UserInfo } from '../../../src/api/account'
import { newId, seeded } from '../state'

export interface Account extends Omit<UserInfo, 'achievementCount'> {
  registeredAt: number
  /** What they tell about themselves. Empty: nothing yet. */
  province: string
  city: string
  remarks: string
  /** The picture above their homepage. */
  cover?: string
}

/** Signs in for a first look around, and has a full history. */
export const demoUser = { id: '1719540581651750001', phone: '13800138000' }

const accounts = seeded(
  () => new Map<string, Account>([demoAccount()].map((user) => [user.id, user])),
)
/** Login tokens, each with its account. */
const logins = seeded(() => new Map<string, string>())

function demoAccount(): Account {
  return {
    ...newcomer(demoUser.phone),
    ...demoUser,
    name: '苏小满',
    nickName: '苏小满',
    // A newcomer's follows the next id: she would have another face after every reset.
    avatar: '/files/world/people/female/1871000000000004099.png',
    sex: female,
    height: 168,
    weight: 55.5,
    province: '上海市',
    city: '上海市',
    remarks: '晨跑第二年，周末爱爬山。慢慢来，比较快。',
    level: 'LV3',
    isRealName: 1,
    realName: '苏小满',
    idCard: '11010119900307002X',
    registeredAt: Date.now() - 127 * 86_400_000,
  }
}

function newcomer(phone: string): Account {
  const id = newId()
  return {
    id,
    name: `用户${phone.slice(-4)}`,
    nickName: `用户${phone.slice(-4)}`,
    avatar: `/files/world/people/${id}.png`,
    phone,
    appRole: role.user,
    sex: null,
    height: null,
    weight: null,
    province: '',
    city: '',
    remarks: '',
    status: 1,
    isRealName: 0,
    isAdolescentModel: 0,
    isNotAgePass: 0,
    isUrgencyList: 0,
    issetWithdrawPassword: 0,
    trainSex: male,
    level: 'LV1',
    sorvekUserRight: false,
    dongDongRight: false,
    pairLinkRight: false,
    registeredAt: Date.now(),
  }
}

export const allAccounts = () => [...accounts().values()]
export const accountById = (id: string) => accounts().get(id)
export const accountByPhone = (phone: string) =>
  [...accounts().values()].find((account) => account.phone === phone)
/** Whoever must have the number: the demo user, unless another one is given. */
export function userWith(phone = demoUser.phone) {
  const user = accountByPhone(phone)
  if (!user) throw new Error(`Nobody has the number ${phone}`)
  return user
}
export const accountByToken = (token: string) => accounts().get(logins().get(token) ?? '')

/** The account with this phone number, made when there is none. */
export function register(phone: string) {
  const known = accountByPhone(phone)
  if (known) return { account: known, isNew: false }
  const account = newcomer(phone)
  accounts().set(account.id, account)
  return { account, isNew: true }
}

/** Answers the token that proves the login from now on. */
export function signIn(account: Account) {
  const token = randomUUID()
  logins().set(token, account.id)
  return token
}

export const signOut = (token: string) => logins().delete(token)

/** Ends the account's logins, but for the one that is kept. */
export function endLogins({ id }: Account, kept?: string) {
  for (const [token, owner] of logins()) if (owner === id && token !== kept) signOut(token)
}

export function remove(account: Account) {
  accounts().delete(account.id)
  endLogins(account)
}
