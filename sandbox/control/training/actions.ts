import { choice } from '../../controls'
import { announceActions } from '../../world/training/actions'

export const controls = [
  choice('动作库上新', { 两个动作: 2, 六个动作: 6 }, (_, count) => announceActions(count)),
]
