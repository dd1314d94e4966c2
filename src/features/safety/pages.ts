export {}

declare module '@/host/pages' {
  interface Queries {
    /** The one-key alarm, for the lesson during which it is raised. */
    'subPackages/order/page110': {
      orderNumber?: string
      /** As the order shows them: the alarm must not wait for the network. */
      coachName?: string
      coachPhone?: string
    }
    'subPackages/securityCenter/article/details': { id: string }
  }
}
