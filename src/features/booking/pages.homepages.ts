export {}

declare module '@/host/pages' {
  interface Queries {
    /** `type`: the tab. `source` 1: the pictures are those of the homepage below. */
    'subPackages/coachOrUser/picture': { id: string; type: number; source: 1 }
    'subPackages/coachOrUser/evaluate': { id: string }
    /** `type` 1: the person is a coach. */
    'subPackages/coachOrUser/getSet': { id: string; type?: 1 }
    'subPackages/coachOrUser/addName': { id: string; name: string }
  }
}
