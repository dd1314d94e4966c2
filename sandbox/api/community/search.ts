import { addSearch, delSearch, searchByName, searchList } from '../../../src/api/community'
import { coachSearchList } from '../../../src/api/search'
import { answer, page, refuse } from '../../answer'
import { coaches, metresTo } from '../../world/booking/coaches'
import { everybody } from '../../world/community/people'
import { forgetSearches, named, rememberSearch, searchesOf } from '../../world/community/searches'
import { cityCode } from '../../world/shell/regions'

answer(searchList, ({ query, user }) =>
  searchesOf(user.id, query.type).map((historyKey) => ({ historyKey })),
)
answer(addSearch, ({ body, user }) =>
  rememberSearch(user.id, body.type, body.word || refuse('请输入搜索内容')),
)
answer(delSearch, ({ body, user }) => forgetSearches(user.id, body.type))

answer(searchByName, ({ query }) => {
  const found = named(everybody(), query.name).map(
    ({ id, name, avatar, appRole, motto, priceCityCode }) => ({
      id,
      name,
      avatar,
      appRole,
      personalProfile: motto,
      priceCityCode,
    }),
  )
  return page(found, query)
})

/** In every city, the nearest first. */
answer(coachSearchList, ({ query }) => {
  const found = named(coaches, query.coachName).map((coach) => ({
    id: coach.id,
    issuedId: coach.id,
    name: coach.name,
    avatar: coach.avatar,
    remark: '',
    personalProfile: coach.motto,
    distance: metresTo(coach, query) ?? 0,
    provinceName: coach.district.province,
    cityName: coach.district.city,
    priceCityCode: cityCode(coach.district.code),
  }))
  found.sort((a, b) => a.distance - b.distance)
  return page(found, query)
})
