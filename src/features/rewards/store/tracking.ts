import type { EnergyOrder } from '@/api/energyStore'
import { push } from '@/host/pages'

export const openTracking = ({ packageExpressId, orderNo }: EnergyOrder) =>
  void push('subPackages/energyStore/routeMes', { packageExpressId, orderNo })
