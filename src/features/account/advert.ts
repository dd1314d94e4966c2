import AdvertCard from './AdvertCard.vue'
import { createOverlay } from '@/host/overlays'

/** Shows a picture above all pages for some seconds, unless the user skips it. */
export function initAdvert(picture: string, seconds = 4) {
  const onEnd = () => advert.close()
  const advert = createOverlay({
    background: 'var(--white)',
    card: AdvertCard,
    name: '广告',
    props: { picture, seconds, onEnd },
    onBack: onEnd,
  })
  advert.show()
}
