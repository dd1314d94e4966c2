declare module 'virtual:pages' {
  import type { Component } from 'vue'
  import type { Route } from '@/app.config'

  const loaders: Partial<Record<Route, () => Promise<{ default: Component }>>>
  export default loaders
}
declare module '@vant/touch-emulator'
