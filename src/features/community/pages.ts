export {}

declare module '@/host/pages' {
  interface Queries {
    /** `searchType` 1 looks for coaches. */
    'subPackages/community/search': { searchType?: number }
    /** A post. `msgId`: the notice that led here, which is read by that. */
    'subPackages/community/trends_img': { id: string; msgId?: string }
    /** A circle. */
    'subPackages/community/partnerMes': { id: string }
  }

  interface Published {
    /** Asks for what the minors prompt held back. */
    'pages/community/index': { permissionMethods: () => unknown }
  }
}
