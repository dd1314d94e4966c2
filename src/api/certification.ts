import { post } from './endpoint'

/** Checks the user's legal name against the ID card. The result stands in the profile. */
export const userCertification = post<{ idCard: string; idCardName: string }, void>(
  '/qen-user/api/userdata/certification',
)
