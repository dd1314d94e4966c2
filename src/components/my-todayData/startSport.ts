import { push } from '@/host/pages'
import { useStore } from '@/store'

/** Opens the start page for a run (1), a hike (2) or a ride (3). It reads which from the store. */
export function startSport(movementType: 1 | 2 | 3) {
  useStore().addmovementType({ movementType })
  void push('subPackages/sport/cityRun')
}
