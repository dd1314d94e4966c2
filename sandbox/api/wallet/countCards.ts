import { myCards } from '../../../src/api/booking'
import { answer, page } from '../../answer'
import { inSameCity } from '../../world/shell/regions'
import { cardsOf } from '../../world/wallet/countCards'

answer(myCards, ({ user, query }) => {
  const cards = cardsOf(user.id).filter(
    (card) =>
      card.cardStatus === Number(query.cardStatus) &&
      (!query.courseType || card.courseType === query.courseType) &&
      (!query.cityCode || inSameCity(card.cityCode, query.cityCode)),
  )
  return page(cards, query)
})
