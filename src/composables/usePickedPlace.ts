import { regeocode, type Region } from '@/common/regeocode'
import { barePointName, type Place } from '@/host/places'
import { useReply } from './useReply'

/** A bare point is called by its street and number, if the map's service has them. */
function named(place: Place, { province, city, district, address }: Region): Place {
  if (place.name !== barePointName) return place
  return { ...place, name: address.replace(province + city + district, '') || place.name }
}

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
    if (region) found(region, named(place, region))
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
