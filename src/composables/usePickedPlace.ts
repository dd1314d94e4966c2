import { regeocode, type Region } from '@/common/regeocode'
import type { Place } from '@/host/places'
import { useReply } from './useReply'

/**
 * The place that was picked last on the map: `found` also gets its region, as soon as there is a line
 * to ask for it. Whatever needs that awaits `settle`, which rejects when the map can't be asked.
 */
export function usePickedPlace(found: (region: Region, place: Place) => void) {
  let picked: Place | undefined
  let search: Promise<void> | undefined
  const { failed, ask } = useReply(async () => {
    const place = picked!
    const region = await regeocode(place)
    if (place !== picked) return
    if (region) found(region, place)
    else console.error('The region of the picked place was not found')
  })

  return {
    pick(place: Place) {
      picked = place
      search = ask()
    },
    async settle() {
      await search
      if (failed.value) await ask()
      if (failed.value) throw failed.value
    },
  }
}
