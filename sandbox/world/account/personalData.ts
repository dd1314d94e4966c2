import type { PersonalData } from '../../../src/api/mine'
import { refuse } from '../../answer'
import { isMeasure, isOfficial } from '../../checks'
import { isStored } from '../../storage'
import { birthdayOf } from '../safety/fitness'
import { citiesOf, provinces } from '../shell/regions'
import type { Account } from './accounts'

/** A view of the account itself, so a change shows wherever the person does. */
export function personalDataOf(account: Account): PersonalData {
  const { id, avatar, nickName, province, city, remarks, sex, height, weight } = account
  return {
    userId: id,
    avatar,
    userName: nickName,
    province,
    city,
    remarks,
    sex: sex ?? null,
    height: height ?? null,
    weight: weight ?? null,
    birthday: birthdayOf(account),
  }
}

function isRegion({ province, city }: PersonalData) {
  const code = provinces.find(({ name }) => name === province)?.code
  return code ? citiesOf(code).some(({ name }) => name === city) : !province && !city
}

/** Takes all of it or nothing. Id and birthday aren't the user's to change. */
export function savePersonalData(account: Account, data: PersonalData) {
  const { avatar, province, city, remarks, sex, height, weight } = data
  const name = data.userName.trim()
  if (!name) refuse('昵称不能为空')
  if (name.length > 10) refuse('昵称最多10个字符')
  if (isOfficial(name)) refuse('昵称不能冒充官方或客服')
  if (remarks.length > 200) refuse('简介最多200个字符')
  if (avatar !== account.avatar && !isStored(avatar)) refuse('头像无效，请重新上传')
  if (!isRegion(data)) refuse('所在地区无效')
  if (!isMeasure(height) || !isMeasure(weight)) refuse('请输入正确的身高和体重')
  const changed = { name, nickName: name, avatar, province, city, remarks, sex, height, weight }
  Object.assign(account, changed)
}
