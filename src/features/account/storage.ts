import type { StoredUser } from '@/common/profile'

declare module '@/host/storage' {
  interface Stored {
    /** The login that every call carries. */
    token: string
    userInfo: StoredUser
    /** After a ban or a kick-out "1": the login page leaves their notice in sight, and makes it "0". */
    isLogin: '0' | '1' | ''
    /** A first login whose questions are still to be answered. */
    invitCode: '1'
    /** 1: the first run has begun; 2: a sport has asked where the phone is; 3: and for its steps. */
    oneRun: 1 | 2 | 3
    /** The first run is over. */
    oneOpen: boolean
    /** Android: the consent given on the guide. */
    clickAgree: boolean
    /** Android: the consent page was passed. */
    androidOneAgreeDealBol: true | 'true'
    /** The prompt for minors mode was seen. */
    showQSNSZ: boolean
  }
}
