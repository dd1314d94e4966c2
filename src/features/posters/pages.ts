export {}

declare module '@/host/pages' {
  interface Queries {
    /** `type` 5: a finished lesson, whose order number is the `id`. */
    'subPackages/share/index1': { id: string; type: number }
  }
}
