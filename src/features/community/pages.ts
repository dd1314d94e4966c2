export {}

declare module '@/host/pages' {
  interface Queries {
    /** `searchType` 1 looks for coaches. */
    'subPackages/community/search': { searchType?: number }
  }

  interface Published {
    /** Asks for what the minors prompt held back. */
    'pages/community/index': { permissionMethods: () => unknown }
  }
}
