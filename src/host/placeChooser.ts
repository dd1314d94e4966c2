import { ignoreFailure } from './failure'
import type { Point } from './location'
import { showLoading, toast } from './overlays'
import { showOnPage } from './pageOverlay'
import { usePage } from './pages'
import type { Place } from './places'

/** The phone's own map, on which the user picks a place. It opens over this page and no other. */
export function usePlaceChooser() {
  const { isInSight } = usePage()

  /** Undefined when the user gives up, or has left the page before the map came. */
  return async function choosePlace(centre: Point): Promise<Place | undefined> {
    if (!isInSight()) return undefined
    const loaded = await import('./placeChooser/PlaceChooser.vue')
      .catch(ignoreFailure)
      .finally(showLoading())
    if (!isInSight()) return undefined
    if (!loaded) return void toast('地图加载失败，请检查网络后重试')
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
}
