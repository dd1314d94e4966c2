import { myCards } from '../../../src/api/booking'
import { shortKey } from '../../../src/api/coupon'
import { answer, page } from '../../answer'
import { cardsOf } from '../../world/wallet/countCards'
import { inSameCity } from '../../world/shell/regions'
import { newId } from '../../world/state'

answer(myCards, ({ user, query }) => {
  const cards = cardsOf(user.id).filter(
    (card) =>
      card.cardStatus === Number(query.cardStatus) &&
      (!query.courseType || card.courseType === query.courseType) &&
      (!query.cityCode || inSameCity(card.cityCode, query.cityCode)),
  )
  return page(cards, query)
})

answer(shortKey, () => newId())
