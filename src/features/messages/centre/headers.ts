import { isIos } from '@/host/system'

export const osName = () => (isIos() ? 'iOS' : 'Android')

/** Tells the message centre that the app is asking, not the mini program. */
export const fromApp = { wxMini: '' }

/** Its lists also want the system, spelled their way. */
export const listHeaders = () => ({ ...fromApp, os: osName() })
