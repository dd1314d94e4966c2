import { computed, ref, shallowRef, type Ref } from 'vue'
import { regeocode, type Region } from '@/common/regeocode'
import { ignoreFailure } from '@/host/failure'
import { locate } from '@/host/location'
import { toast } from '@/host/overlays'
import { usePlaceChooser } from '@/host/placeChooser'
import type { Place } from '@/host/places'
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
  /** The latest pick until its region is known. A slower answer to an earlier one changes nothing. */
  const picked = shallowRef<Place>()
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

    const place = await choosePlace(here)
    if (!place) return
    picked.value = place
    const search = regeocode(place).catch(ignoreFailure)
    finding = search
    const region = await search
    if (finding !== search) return
    picked.value = finding = undefined
    if (!region) return toast('位置添加失败，请重新选择')
    addressObj.value = postPlace(place, region, namers[kind]?.(region) ?? place.name)
  }

  return {
    choosePostPlace,
    loadingAll,
    showLocation,
    /** What is in sight: a place shows as soon as it is picked. */
    place: computed(() => (picked.value ? { address: picked.value.name } : addressObj.value)),
    /** Whether `addressObj` holds what is in sight. It waits for a place that was just picked. */
    placeFound: async () => !finding || Boolean(await finding),
  }
}
