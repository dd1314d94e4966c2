import type { Point } from './location'
import { hideLoading, showLoading, toast } from './overlays'
import { showOnPage } from './pageOverlay'
import type { Place } from './places'

/** The phone's own map, on which the user picks a place. Undefined when the user gives up. */
export async function choosePlace(centre: Point): Promise<Place | undefined> {
  showLoading()
  const loaded = await import('./placeChooser/PlaceChooser.vue')
    .catch(() => toast('地图加载失败，请检查网络后重试'))
    .finally(hideLoading)
  if (!loaded) return undefined
  return new Promise((resolve) => {
    const answer = (place?: Place) => {
      chooser.close()
      resolve(place)
    }
    const chooser = showOnPage({
      card: loaded.default,
      props: { centre, onChoose: answer },
      background: 'var(--white)',
      onBack: answer,
    })
  })
}
