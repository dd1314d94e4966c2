import { userCertification } from '../../../src/api/certification'
import { answer, refuse } from '../../answer'

const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]

/** The last character follows from the others: a typed number that breaks this is nobody's. */
function belongsToSomebody(idCard: string) {
  const sum = weights.reduce((all, weight, place) => all + weight * Number(idCard[place]), 0)
  return /^\d{17}[\dX]$/.test(idCard) && '10X98765432'[sum % 11] === idCard[17]
}

answer(userCertification, ({ user, body: { idCard, idCardName } }) => {
  if (user.isRealName) refuse('您已完成实名认证')
  if (!idCardName?.trim() || !belongsToSomebody(idCard)) refuse('姓名与身份证号不匹配')
  Object.assign(user, { isRealName: 1, realName: idCardName, idCard })
})
