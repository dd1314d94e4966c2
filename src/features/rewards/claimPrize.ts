import { getAwardReceive, prizeWinningDetail } from '@/api/mine'
import { answered } from '@/host/failure'

/** Waiting for shipment, under way, received. */
const claimed = [2, 3, 4]

/** Has a won thing sent to an address. */
export const claimPrize = (id: string, addressId: string) =>
  getAwardReceive(
    { id, addressId },
    {
      whatBecame: async () => {
        const prize = await prizeWinningDetail({ params: { prizeId: id } }).then(answered)
        return claimed.includes(prize.realGoodsStatus ?? 0)
      },
    },
  )
