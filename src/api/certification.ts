import { postOnce } from './endpoint'

/** Checks the user's legal name against the ID card. The result stands in the profile. */
export const userCertification = postOnce<{ idCard: string; idCardName: string }, void>(
  '/qen-user/api/userdata/certification',
)
