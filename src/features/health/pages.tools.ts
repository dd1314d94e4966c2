import type { BodyReport } from '@/api/calculator'

declare module '@/host/pages' {
  interface Queries {
    /** `type`: which calculator, from 1 to 9. */
    'subPackages/selfCourse/calculator': { type: number }
    /** The page shows the `resultData` of the tool kit below it, so a link can't forge a report. */
    'subPackages/selfCourse/bodyData': { item?: BodyReport }
  }
  interface Published {
    'subPackages/selfCourse/tool': { readonly resultData: BodyReport | undefined }
  }
}
