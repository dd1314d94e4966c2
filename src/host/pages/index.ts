/** The router: what pages and the phone around them need of it. Its rooms know more of each other. */
export type * from '../routes'
export * from './ownPage'
export {
  hasStayed,
  hideTopPage,
  onBack,
  onHide,
  onLoad,
  onPageScroll,
  onPullDownRefresh,
  onReachBottom,
  onReady,
  onShow,
  onUnload,
  pageEvents,
  showAnew,
  showTopPage,
  useQuery,
  type BackSource,
} from './events'
export { openFirstPage, openFromOutside, relaunch } from './launch'
export { afterReturn, leadOn } from './leadOn'
export {
  $prePage,
  below,
  currentPage,
  drawnPages,
  frameKey,
  levelOf,
  pageKey,
  stack,
  top,
  topPage,
  type Page,
} from './stack'
export { isLeaving, isStalled, opened } from './turns'
export {
  back,
  closing,
  push,
  pushAddress,
  replace,
  returnTo,
  switchTab,
  systemBack,
  takesBack,
} from './ways'
