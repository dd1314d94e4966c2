export {}

declare module '@/host/pages' {
  interface Queries {
    'subPackages/train/courseDetail': { id: string }
  }
}
