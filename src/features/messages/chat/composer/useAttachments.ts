import { reactive, ref } from 'vue'
import { $p } from '@/common/public'
import { ignoreFailure } from '@/host/failure'
import { locate, type Point } from '@/host/location'
import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { pickPictures, pickVideo, type Source } from '@/host/picker'
import { usePlaceChooser } from '@/host/placeChooser'
import type { SendMessage } from '../outgoing'
import { useCameraSheet } from './useCameraSheet'

/** Pictures, videos and places, each behind its permissions. `onPick`: a picker opens. */
export function useAttachments(send: SendMessage, onPick: () => void) {
  const { isInSight } = usePage()
  const choosePlace = usePlaceChooser()
  const camera = reactive(useCameraSheet(getImage))
  /** The phone is finding out where it is. */
  const loadingAll = ref(false)

  async function getImage(sources?: Source[]) {
    if (!isInSight()) return
    onPick()
    const paths = (await pickPictures({ count: 9, sources }).catch(ignoreFailure)) ?? []
    for (const filePath of paths) send({ kind: 'image', filePath })
  }

  function permissionVideo() {
    // The album needs no camera, and a browser's picker opens only right at the tap.
    void $p.openC()
    return getVideo()
  }

  async function getVideo() {
    onPick()
    const video = await pickVideo().catch(ignoreFailure)
    if (video) send({ kind: 'video', filePath: video.path, duration: video.duration })
  }

  async function permissionLocal() {
    loadingAll.value = true
    const here = await locate().catch(ignoreFailure)
    loadingAll.value = false
    if (!isInSight()) return
    if (here) await chooseLoc(here)
    else toast('系统异常,请重新操作')
  }

  async function chooseLoc(here: Point) {
    onPick()
    const place = await choosePlace(here)
    if (!place) return
    const { longitude, latitude, address } = place
    send({ kind: 'location', longitude, latitude, poiName: address })
  }

  return { camera, loadingAll, permissionVideo, permissionLocal }
}
