import type { Numeric } from '@/api/model'
import type { SportTarget } from '@/api/pairLink'
import type { ProjectTypeParent } from '@/api/sport'
import type { ProfileForm } from './profileForm'

declare module '@/host/pages' {
  interface Queries {
    /** With a `type` it edits the profile that stands. */
    'subPackages/match/setInfo': { type?: 'edit' }
    /** `type`: none from a card of the deck, 1 from a list that allows a choice, 2 without one. */
    'subPackages/match/personHome': { id: string; type?: 1 | 2 }
    /** `id` is the new pair's; the others are the partner's. */
    'subPackages/match/match': { id: string; avatar: string; name: string }
    'subPackages/match/reportSq': { id: string; type: 8 }
    'subPackages/match/space': { id: string }
    /** `id` is the pair's; with a `sportType`, that of the target to edit. */
    'subPackages/match/addTarget': {
      id: string
      sportType?: ProjectTypeParent
      sportValue?: Numeric
    }
  }
  interface Published {
    'subPackages/match/setInfo': { readonly form: ProfileForm }
    /** Shows a target that was just edited. */
    'subPackages/match/space': { changeTarget: (id: string, target: SportTarget) => void }
  }
}
