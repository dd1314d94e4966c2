import type { MinorRefundForm } from '../../../src/api/wallet'
import { refuse } from '../../answer'
import { isIdNumber } from '../../checks'
import { isStored } from '../../storage'
import { checkCode, codeFailures, spendCode } from '../account/smsCodes'
import { now, seeded } from '../state'
import { purchasesAmong, sumOfCoins, takeCoinsBack, type CoinEntry } from './coins'
import { fenOf, ownedBy, toFen } from './money'

/** In the order of the numbers that the app knows them by. */
export const refundStages = ['applied', 'inReview', 'failed', 'refunded'] as const

/** A guardian asks for a minor's purchases back. */
interface Application {
  userId: string
  at: number
  purchases: CoinEntry[]
  guardianName: string
  refundMethod: number
  stage: (typeof refundStages)[number]
  changedAt?: number
  reason?: string
}

const applications = seeded<Application[]>(() => [])

/** The latest. */
export const applicationOf = (userId: string) => ownedBy(applications(), userId).at(0)

const isOpen = (application?: Application) =>
  application?.stage === 'applied' || application?.stage === 'inReview'

export const isRefunded = (purchase: CoinEntry) =>
  applications().some(
    ({ stage, purchases }) => stage === 'refunded' && purchases.includes(purchase),
  )

function checkGuardian(form: MinorRefundForm) {
  if (!form.guardianName.trim() || !isIdNumber(form.guardianId)) refuse('监护人信息有误')
  const { householdPhotoGuardian, householdPhotoUnder, birthCertificate, otherMaterials } = form
  const proofs = [
    householdPhotoGuardian,
    householdPhotoUnder,
    birthCertificate,
    ...otherMaterials.split(','),
  ].filter(Boolean)
  if (!proofs.length) refuse('请上传至少一项监护人关系证明')
  if (!proofs.every(isStored)) refuse('证明图片无效，请重新上传')
  if (![1, 2].includes(form.refundMethod) || !form.refundMethodAccount.trim())
    refuse('请输入退款账号')
}

export function applyForRefund(userId: string, form: MinorRefundForm) {
  if (isOpen(applicationOf(userId))) refuse('已有退款申请正在处理，请耐心等待')
  const failure = codeFailures[checkCode(form.uuid, form.guardianPhone, form.code)]
  if (failure) refuse(failure)
  checkGuardian(form)
  const numbers = form.list.map(({ orderNumber }) => orderNumber)
  const purchases = purchasesAmong(userId, numbers)
  if (purchases.some(isRefunded)) refuse('所选订单已退款')
  if (toFen(form.amount) !== fenOf(purchases)) refuse('退款金额与所选订单不符')
  spendCode(form.uuid)
  const { guardianName, refundMethod } = form
  applications().push({
    userId,
    at: now(),
    purchases,
    guardianName,
    refundMethod,
    stage: 'applied',
  })
}

function openApplication(userId: string) {
  const application = applicationOf(userId)
  return application && isOpen(application) ? application : refuse('没有处理中的退款申请')
}

/** Applied → in review → refunded. */
export function moveApplicationOn(userId: string) {
  const application = openApplication(userId)
  application.stage = application.stage === 'applied' ? 'inReview' : 'refunded'
  application.changedAt = now()
  if (application.stage === 'refunded')
    takeCoinsBack(userId, sumOfCoins(application.purchases), '未成年退款扣回')
}

export function turnApplicationDown(userId: string, reason: string) {
  Object.assign(openApplication(userId), { stage: 'failed', changedAt: now(), reason })
}
