/** Documents that the app names itself, by their ids at the backend. Text: they exceed a number. */
export const userAgreementId = '1719533594318778369'
export const privacyPolicyId = '1719535835859693569'
