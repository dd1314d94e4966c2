import type { PairLinkProfile } from '../../../src/api/pairLink'
import { refuse } from '../../answer'
import { isStored } from '../../storage'
import { areApart } from '../account/blocks'
import { exists } from '../community/people'
import { newId, seeded } from '../state'
import { labelFields, labelNames } from './labels'
import { earlierProfiles } from './seeds'

export interface Profile extends PairLinkProfile {
  /** Of the card in the deck. */
  id: string
  userId: string
}

const profiles = seeded(earlierProfiles)

export const allProfiles = () => profiles().filter(({ userId }) => exists(userId))

export const profileOf = (userId: string) => allProfiles().find((one) => one.userId === userId)

export const ownProfile = (userId: string) => profileOf(userId) ?? refuse('请先完善搭子资料')

export const othersProfile = (userId: string) => profileOf(userId) ?? refuse('对方还没有搭子资料')

/** Both are still there, and neither blocks the other. */
export const mayMeet = (userId: string, other: string) => exists(other) && !areApart(userId, other)

function checked(sent: PairLinkProfile, keptPhotos: string[] = []): PairLinkProfile {
  const { showPhotoList, cityCode } = sent
  const introduction = sent.introduction.trim()
  if (!showPhotoList.length || showPhotoList.length > 9) refuse('请上传1-9张照片')
  if (!showPhotoList.every((photo) => isStored(photo) || keptPhotos.includes(photo))) {
    refuse('照片无效，请重新上传')
  }
  if ([...introduction].length > 100) refuse('个人简介不能超过100字')
  if (!/^(\d{6})?$/.test(cityCode)) refuse('城市无效')
  if (!/^[012]$/.test(String(sent.sexPreference))) refuse('请选择希望搭子的性别')
  for (const field of labelFields) {
    const chosen = sent[field].split(',').length
    if (new Set(labelNames(field, sent[field])).size !== chosen) refuse('请编辑完整的资料')
    if (chosen > (field === 'sportsPreference' ? 3 : 1)) refuse('选择的标签过多')
  }
  const { sportsPreference, sportsFrequency, sportsLevel, sportsLevelPreference, sportsTarget } =
    sent
  return {
    showPhotoList,
    introduction,
    cityCode,
    sexPreference: Number(sent.sexPreference),
    sportsPreference,
    sportsFrequency,
    sportsLevel,
    sportsLevelPreference,
    sportsTarget,
  }
}

export function editProfile(userId: string, sent: PairLinkProfile) {
  const profile = ownProfile(userId)
  Object.assign(profile, checked(sent, profile.showPhotoList))
}

/** A new profile lies on top of everybody's deck. Sent again, it replaces the first. */
export function submitProfile(userId: string, sent: PairLinkProfile) {
  if (profileOf(userId)) editProfile(userId, sent)
  else keepProfile(userId, checked(sent))
}

export const keepProfile = (userId: string, profile: PairLinkProfile) =>
  void profiles().unshift({ ...profile, id: newId(), userId })
