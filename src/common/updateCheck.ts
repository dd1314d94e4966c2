import { basicResourceVersions, type VersionUpdateInfo } from '@/api/common'
import { directRequest } from '@/config/request'
import { openInBrowser } from '@/host/browser'
import { startAnew } from '@/host/browserBack'
import { showBusy } from '@/host/busy'
import { createOverlay, toast } from '@/host/overlays'
import { getStored, setStored } from '@/host/storage'
import { systemInfo } from '@/host/system'
import { globalData } from '@/common/globalData'
import { Failure, failureIn } from '@/host/failure'

/** What the user still has to hear of. The name of an update that was put off is stored. */
async function newerVersion(): Promise<VersionUpdateInfo | undefined> {
  const { version, brand, platform } = systemInfo()
  const { statusCode, data } = await directRequest('GET', basicResourceVersions.path, {
    params: { appVersion: version, deviceName: brand, os: platform },
  })
  if (statusCode !== 200 || !data)
    throw new Failure('noAnswer', `No word of newer versions: ${statusCode}`)
  const update = data.data as VersionUpdateInfo | null | undefined
  const isPutOff = update?.updating === 0 && update.name === getStored('versionName')
  return update?.popUp === 1 && !isPutOff ? update : undefined
}

/** The app itself is its newest version, once that has been loaded. */
async function loadNewer(isStillWanted: () => boolean) {
  const endBusy = showBusy()
  try {
    const { fetchNewer } = await import('@/host/ownCopy')
    const isThere = await fetchNewer()
    if (!isStillWanted()) return
    if (isThere) startAnew()
    else toast('新版本还在准备中，请稍后再试')
  } catch (error) {
    if (failureIn(error) && isStillWanted()) toast('网络异常，请稍后重试')
  } finally {
    endBusy()
  }
}

/**
 * Looks for a newer version and announces it; `downUrl` is where it is to be had. Answers whether
 * there was something to announce, and rejects when the backend didn't say.
 */
export async function checkVersion(downUrl: string): Promise<boolean> {
  const update = await newerVersion()
  if (!update) return false
  const { default: card } = await import('./cards/UpdateNotice.vue')
  const mask = globalData.appUpdateMaskLayer
  if (mask.isVisible()) return true

  const isForced = update.updating === 1
  const onPutOff = () => {
    setStored('versionName', update.name)
    close()
  }
  const notice = createOverlay({
    background: 'transparent',
    card,
    onBack: isForced ? 'held' : onPutOff,
    props: {
      version: update.name,
      text: update.feature,
      isForced,
      onUpdate() {
        if (downUrl === '/') return loadNewer(notice.isVisible)
        if (!isForced) close()
        openInBrowser(downUrl)
      },
      onPutOff,
    },
  })
  const close = () => {
    mask.close()
    notice.close()
  }
  globalData.appUpdatePopupView = notice
  mask.show()
  notice.show()
  return true
}
