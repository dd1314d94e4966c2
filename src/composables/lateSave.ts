import { emitAppEvent, onAppEvent } from '@/common/events'
import { onShow, usePage } from '@/host/pages'

declare module '@/common/events' {
  interface AppEvents {
    /** The backend accepted what a page sent, after the user had closed that page. */
    'save:late': []
  }
}

/** For a page whose save was accepted. `useLeave` and `useLeaveWith` call it by themselves. */
export function useTellIfLate() {
  const { isOpen } = usePage()
  return () => void (isOpen() || emitAppEvent('save:late'))
}

/** Loads at every show, and again when the user was back here before the page above had saved. */
export function onShowOrLateSave(load: () => unknown) {
  const { isInSight } = usePage()
  onShow(load)
  onAppEvent('save:late', () => void (isInSight() && load()))
}
