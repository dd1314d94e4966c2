import type { EnergyPayResult } from '@/api/energyStore'
import type { ParcelPage } from '@/features/account/addressPick'

declare module '@/host/pages' {
  interface Queries {
    'subPackages/energyStore/productDetail': { id: string }
    'subPackages/energyStore/exchangeResult': { res: EnergyPayResult }
    'subPackages/energyStore/routeMes': { packageExpressId?: string; orderNo: string }
    'subPackages/mine/siderBar/myPrizeDetail': { id: string }
    'subPackages/mine/siderBar/myPrizeExchangeThing': { id: string }
  }

  interface Published {
    'subPackages/energyStore/energyOrder': ParcelPage
  }
}
