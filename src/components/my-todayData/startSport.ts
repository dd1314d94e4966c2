import type { MoveType } from '@/api/sport'
import { push } from '@/host/pages'
import { useStore } from '@/store'

/** Opens the start page of a sport outdoors. It reads which from the store. */
export function startSport(movementType: Exclude<MoveType, 4>) {
  useStore().addmovementType({ movementType })
  void push('subPackages/sport/cityRun')
}
