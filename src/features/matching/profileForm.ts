import type { PairLinkProfile } from '@/api/pairLink'

/** A profile while it is edited. */
export interface ProfileForm extends Omit<PairLinkProfile, 'sportsPreference' | 'sexPreference'> {
  sportsPreference: string[]
  sexPreference: string
}

export const emptyForm = (cityCode: string): ProfileForm => ({
  showPhotoList: [],
  introduction: '',
  cityCode,
  sportsPreference: [],
  sportsFrequency: '',
  sportsLevel: '',
  sexPreference: '',
  sportsLevelPreference: '',
  sportsTarget: '',
})

/** Ids may come as numbers, and are chosen as text. */
export const formOf = (profile: PairLinkProfile): ProfileForm => ({
  ...profile,
  sportsPreference: String(profile.sportsPreference).split(',').filter(Boolean),
  sportsFrequency: String(profile.sportsFrequency),
  sportsLevel: String(profile.sportsLevel),
  sexPreference: String(profile.sexPreference),
  sportsLevelPreference: String(profile.sportsLevelPreference),
  sportsTarget: String(profile.sportsTarget),
})

export const profileOf = (form: ProfileForm): PairLinkProfile => ({
  ...form,
  sportsPreference: form.sportsPreference.join(','),
})

/** The first step. */
export const tellsOwnSide = (form: ProfileForm) =>
  [form.showPhotoList[0], form.sportsPreference[0], form.sportsFrequency, form.sportsLevel].every(
    Boolean,
  )

/** The second step. */
export const tellsWishes = (form: ProfileForm) =>
  [form.sexPreference, form.sportsLevelPreference, form.sportsTarget].every(Boolean)
