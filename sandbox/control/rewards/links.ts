import { refuse } from '../../answer'
import { links } from '../../links'
import { winsOf } from '../../world/rewards/wins'

const wonThing = (userId: string) =>
  winsOf(userId).find(({ award }) => award.kind === 'thing') ?? refuse('还没有中过实物奖品')

export const controls = [
  links({
    动动特权: 'subPackages/vips/index',
    搭子特权: 'subPackages/match/vips',
    约教练特权: 'subPackages/vips/courseVip',
    填写地址兑奖: [
      'subPackages/mine/siderBar/myPrizeExchangeThing',
      ({ id }) => ({ id: wonThing(id).id }),
    ],
  }),
]
