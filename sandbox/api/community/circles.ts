import { dazilikes, getDaziGroup } from '../../../src/api/circle'
import { diaryqList } from '../../../src/api/community'
import { answer, page } from '../../answer'
import { allCircles, circleCategories, circleWith } from '../../world/community/circles'
import { isLikedBy, setLiked } from '../../world/community/likes'
import { circleView } from '../../world/community/views'

answer(getDaziGroup, () => circleCategories)

answer(diaryqList, ({ query, user }) =>
  page(
    allCircles()
      .filter(({ categoryId }) => !query.groupId || categoryId === query.groupId)
      .map((circle) => circleView(user.id, circle)),
    query,
  ),
)

answer(dazilikes, ({ body, user }) => {
  const circle = circleWith(body.daziId)
  setLiked(user.id, circle, !isLikedBy(user.id, circle))
})
