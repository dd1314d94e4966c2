import { ref, type Ref } from 'vue'
import { regeocode, type Region } from '@/common/regeocode'
import { ignoreFailure } from '@/host/failure'
import { locate } from '@/host/location'
import { toast } from '@/host/overlays'
import { usePlaceChooser } from '@/host/placeChooser'
import { fullAddress, postPlace, regionNames, type PostPlace } from './postPlace'

/** `workout`: from a summary. `sample`: the earlier page for sport posts. */
export type PostKind = 'image' | 'video' | 'sport' | 'workout' | 'sample' | 'circle'

/** The kinds that name a place by its region, not as the chooser does. */
const namers: Partial<Record<PostKind, (region: Region) => string>> = {
  sport: fullAddress,
  sample: regionNames,
}

/** Fills `addressObj` with a place picked on the map. Whatever goes wrong, the earlier one stays. */
export function usePostPlace(addressObj: Ref<Partial<PostPlace>>, kind: PostKind) {
  const choosePlace = usePlaceChooser()
  /** The phone is finding out where it is. */
  const loadingAll = ref(false)
  /** The sheet that tells why the location is wanted. */
  const showLocation = ref(false)
  /** The region of the latest pick, which a slower answer to an earlier one must not replace. */
  let finding: Promise<unknown> | undefined

  function tellNoFix() {
    if (kind === 'image' || kind === 'video' || kind === 'circle') showLocation.value = true
    else toast('系统异常,请重新操作')
  }

  async function choosePostPlace() {
    if (loadingAll.value) return
    loadingAll.value = true
    const here = await locate(kind === 'image' ? { timeout: 20_000 } : {}).catch(ignoreFailure)
    loadingAll.value = false
    if (!here) return tellNoFix()

    const picked = await choosePlace(here)
    if (!picked) return
    const search = regeocode(picked).catch(ignoreFailure)
    finding = search
    const region = await search
    if (!region || finding !== search) return
    const address = namers[kind]?.(region) ?? picked.name
    addressObj.value = postPlace(picked, region, address)
  }

  return {
    choosePostPlace,
    loadingAll,
    showLocation,
    /** Settles once a place that was just picked stands in `addressObj`, or never will. */
    placeFound: async () => void (await finding),
  }
}
