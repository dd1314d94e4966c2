import type { PersonalImage } from '@/api/mineSettings'

declare module '@/host/pages' {
  interface Published {
    /** The body profile as the backend has it. Undefined until it arrives. */
    'subPackages/mine/figure': { known: PersonalImage | undefined }
  }
}
