export {}

declare module '@/host/pages' {
  interface Queries {
    /** Without an `id` the user's day. `type` 5: a coach's order, 4: another order, else a workout. */
    'subPackages/share/index': { id?: string; type?: number }
    /** `type` 5: a finished lesson, whose order number is the `id`. */
    'subPackages/share/index1': { id: string; type: number }
  }
}
