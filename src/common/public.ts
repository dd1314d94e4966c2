import type { TabRoute } from '@/app.config'
import { copyText } from '@/host/clipboard'
import { dial } from '@/host/calls'
import { previewPictures, saveToAlbum } from '@/host/album'
import { sharePicture } from '@/host/share'
import { isIos } from '@/host/system'
import { ignoreFailure, onFailure, unlessDeclined } from '@/host/failure'
import { toast } from '@/host/overlays'
import { back, push, pushAddress, stack, switchTab } from '@/host/pages'
import { pickersNeedCamera } from '@/host/permissions'
import * as dates from './dates'
import { askPermission, checkIosPermission, requestIosPermission } from './permission'
import { pushEvent } from './pushEvent'
import * as recording from './recording'
import { getSystemTime } from './systemTime'
import * as usage from './usage'

export interface Link {
  type?: number | string
  url: string
  linkType?: number | string
}

/** The utility object that every page reaches as `$p`. */
export const $p = {
  ...dates,
  ...usage,
  ...recording,
  getSystemTime,
  pushEvent,

  /** From the only page it leads to a tab: the home tab, unless another is named. */
  back: (tab: TabRoute = 'pages/index/index') => (stack().length > 1 ? back() : switchTab(tab)),
  /** Opens what a banner or notice links to: 1 a page of the app, 2 a web page. */
  meRouter({ type, url, linkType }: Link) {
    const kind = Math.trunc(Number(type ?? 0))
    if (kind === 1) void pushAddress(url)
    if (kind === 2) void push('pages/webView/webview', { url, linkType })
  },

  showPic: (pictures: string[], current?: string) => void previewPictures(pictures, current),
  save: (file: string) =>
    saveToAlbum(file).then(
      () => toast('保存下载成功'),
      unlessDeclined(() => toast('保存失败，请稍后重试')),
    ),
  share: sharePicture,
  /** Only a web page could download; the app saves to the album. */
  savePic: () => undefined,
  /** Calls the number. */
  maskPhone: dial,
  fz: (text: string) =>
    copyText(text).then(
      () => toast('复制成功'),
      onFailure(() => toast('复制失败')),
    ),
  toast: (text: string) => toast(text),
  /** 138****5678 */
  encryptionPhone: (phone: string) => `${phone.slice(0, 3)}****${phone.slice(7, 18)}`,

  /** Whether a picker may use the camera. On iOS the first answer counts at the next attempt. */
  async openC() {
    if (!pickersNeedCamera) return true
    if (isIos()) {
      const isGranted = checkIosPermission('camera') === 1
      if (!isGranted) requestIosPermission('camera')
      return isGranted
    }
    const answer = await askPermission('android.permission.CAMERA').catch(ignoreFailure)
    if (answer === undefined) toast('拉起相机授权失败')
    if (answer === 0) toast('您拒绝了相机授权')
    return answer === 1
  },
}
