import type { PersonalHomepage } from '@/api/community'

/** Whose code is shown. The homepage's record and the profile's both have these. */
export type CodeOwner = Pick<PersonalHomepage, 'userId' | 'avatar' | 'userName'>

declare module '@/host/pages' {
  interface Queries {
    'subPackages/mine/info/myCode': { userInfo: CodeOwner }
    /** The whole text of the coach's code. */
    'subPackages/mine/coach': { coachId: string }
    /** The coach's user id. */
    'subPackages/mine/siderBar/trainList': { id: string }
  }
}
