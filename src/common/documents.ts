import type { ProtocolId } from '@/api/mineSettings'
import { push } from '@/host/pages'

/** Documents that the app names itself, by their ids at the backend. */
export const userAgreementId = '1719533594318778369'
export const privacyPolicyId = '1719535835859693569'
export const minorsAgreementId = '1719538263447351297'
export const rechargeAgreementId = '1719538726423015425'
export const coachStatementId = '1719540396146077698'
export const recordingConsentId = '1719540522981830657'
export const energyRulesId = '1799486533493854210'

/** Shows an agreement, policy or notice. */
export const openDocument = (id: ProtocolId) =>
  void push('subPackages/mine/setup/protocol/detail', { id })
