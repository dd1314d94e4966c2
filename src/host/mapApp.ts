import { backing, isOnPhone } from './backing'
import { followLink } from './browser'
import { leavesPhone } from './device'
import { ignoreFailure } from './failure'
import type { Point } from './geometry'
import type { Position } from './map/types'
import { toast } from './overlays'
import { showOnPage } from './pageOverlay'
import { topPage } from './pages'
import { isIos } from './system'

export interface NamedPoint extends Point {
  name: string
  address?: string
}

function linkTo({ latitude, longitude, name }: NamedPoint) {
  const at = `${latitude},${longitude}`
  // Android reads the name from between brackets, which the name itself must not close.
  const label = encodeURIComponent(name.replaceAll('(', '（').replaceAll(')', '）'))
  return isIos() ? `maps://?ll=${at}&q=${label}` : `geo:${at}?q=${at}(${label})`
}

async function draw(place: NamedPoint) {
  const page = topPage()
  const loaded = await import('./mapApp/MapScreen.vue').catch(ignoreFailure)
  if (topPage() !== page) return
  if (!loaded) return toast('地图加载失败，请检查网络后重试')
  leavesPhone('map', place)
  const onClose = () => screen.close()
  const screen = showOnPage({
    card: loaded.default,
    props: { place, onClose },
    background: 'var(--white)',
    onBack: onClose,
  })
}

const show = backing({
  simulated: draw,
  // A computer has no map app that takes a link.
  real: isOnPhone ? async (place) => followLink({ href: linkTo(place) }) : draw,
})

let isOpening = false

/** Shows a place, given as Chinese maps have it (GCJ-02), in the phone's map app. */
export async function openLocation(place: Position & Omit<NamedPoint, keyof Point>) {
  const latitude = parseFloat(String(place.latitude))
  const longitude = parseFloat(String(place.longitude))
  if (!(Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180)) return toast('暂无位置信息')
  if (isOpening) return
  isOpening = true
  await show({ ...place, latitude, longitude }).finally(() => (isOpening = false))
}
