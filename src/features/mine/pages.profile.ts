import type { PersonalData } from '@/api/mine'

declare module '@/host/pages' {
  interface Queries {
    'subPackages/mine/info/addName': { userInfo: PersonalData }
    'subPackages/mine/info/addIntro': { userInfo: PersonalData }
  }
}
