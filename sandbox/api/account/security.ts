import {
  accountRemove,
  beforeGetCode,
  changeCheck,
  password,
  passwordEdit,
  passwordReset,
  phoneChange,
  type CheckReply,
} from '../../../src/api/account'
import { forgetNotAgePass, setNotAge } from '../../../src/api/mineSettings'
import { checkOld } from '../../../src/api/wallet'
import { answer, refuse } from '../../answer'
import { isMobile } from '../../checks'
import { accountByPhone, endLogins, remove, type Account } from '../../world/account/accounts'
import { obstacleToLeaving } from '../../world/account/leaving'
import {
  checkPassword,
  isPass,
  issuePass,
  setPassword,
  spendPass,
  type Guarded,
} from '../../world/account/security'
import { checkCode, codeFailures, hasPassed, spendCode } from '../../world/account/smsCodes'
import { withdraw } from '../../world/community/circleLife'

/** Why this code doesn't prove the phone; empty when it does. */
const codeFailure = ({ uuid, code }: { uuid: string; code: string }, phone: string) =>
  codeFailures[checkCode(uuid, phone, code)]

const verdict = (failMessage: string): CheckReply => ({ checkFlag: !failMessage, failMessage })

// The phone

answer(changeCheck, ({ user, body }) => {
  if (body.phone !== user.phone) return verdict('请使用当前绑定的手机号验证')
  const failure = codeFailure(body, user.phone)
  return failure ? verdict(failure) : { ...verdict(''), accessToken: issuePass(user, body.uuid) }
})

/** Why the account can't move to this number; empty when it can. */
function moveFailure(user: Account, pass: string | undefined, phone: string) {
  if (!isPass(user, pass)) return '身份验证已失效，请重新验证'
  if (!isMobile(phone)) return '请输入正确的手机号'
  if (phone === user.phone) return '新手机号不能与当前手机号相同'
  return accountByPhone(phone) ? '该手机号已绑定其他账号' : ''
}

answer(beforeGetCode, ({ user, body, header }) =>
  verdict(moveFailure(user, header('accessToken'), body.phone)),
)

answer(phoneChange, ({ user, body, header, token }) => {
  const pass = header('accessToken')
  const failure = moveFailure(user, pass, body.phone) || codeFailure(body, body.phone)
  if (!failure) {
    user.phone = body.phone
    spendCode(body.uuid)
    spendPass(pass)
    endLogins(user, token)
  }
  return verdict(failure)
})

// The passwords

const digits: Record<Guarded, number> = { withdraw: 6, minors: 4 }

function choosePassword(user: Account, guarded: Guarded, chosen: string) {
  const length = digits[guarded]
  if (!new RegExp(`^\\d{${length}}$`).test(chosen)) refuse(`请输入${length}位数的密码`)
  setPassword(user, guarded, chosen)
}

answer(password, ({ user, body }) => {
  if (user.issetWithdrawPassword) refuse('已设置过提现密码')
  choosePassword(user, 'withdraw', body.password)
})

answer(checkOld, ({ user, body }) => {
  checkPassword(user, 'withdraw', body.oldPassword, '提现密码错误')
})

answer(passwordEdit, ({ user, body }) => {
  checkPassword(user, 'withdraw', body.oldPassword, '原提现密码错误')
  if (body.password === body.oldPassword) refuse('新密码不能与原密码相同')
  choosePassword(user, 'withdraw', body.password)
})

answer(passwordReset, ({ user, body }) => {
  if (!hasPassed(body.smsCodeId, user.phone)) refuse('身份验证已失效，请重新验证')
  choosePassword(user, 'withdraw', body.password)
  spendCode(body.smsCodeId)
})

// Minors mode

answer(setNotAge, ({ user, body }) => {
  if (!user.isNotAgePass) choosePassword(user, 'minors', body.password)
  else checkPassword(user, 'minors', body.password, '密码错误，请重新输入')
  user.isAdolescentModel = body.isNotAge ? 1 : 0
})

answer(forgetNotAgePass, ({ user, body }) => {
  const failure = codeFailure(body, user.phone)
  if (failure) refuse(failure)
  choosePassword(user, 'minors', body.password)
  spendCode(body.uuid)
  user.isAdolescentModel = body.isNotAge ? 1 : 0
})

// The end

answer(accountRemove, ({ user, body }) => {
  const failure = codeFailure(body, user.phone) || obstacleToLeaving(user.id)
  if (failure) refuse(failure)
  spendCode(body.uuid)
  withdraw(user.id)
  remove(user)
})
