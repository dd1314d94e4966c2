import { getRanking, updateLine, type RankingType } from '../../../src/api/sport'
import { answer, page } from '../../answer'
import { setLike, standingsIn } from '../../world/sport/ranking'

answer(getRanking, ({ query, user }) => {
  const standings = standingsIn(Number(query.projectType) as RankingType)
  const rows = standings
    .filter(({ figure }) => figure > 0)
    .map(({ person, km, steps, likers, applause }, index) => ({
      userId: person.id,
      userName: person.name,
      avatar: person.avatar,
      orderNum: index + 1,
      sportDistance: km,
      sportStep: steps,
      like: applause + likers.size,
      isLike: likers.has(user.id),
    }))
  const place = standings.findIndex(({ person }) => person.id === user.id)
  const { person, figure } = standings[place]
  return {
    myRank: {
      userName: person.name,
      avatar: person.avatar,
      // Who has done nothing yet shares the place after the last.
      orderNum: Math.min(place, rows.length) + 1,
      sportDistance: figure,
    },
    page: { ...page(rows, query), current: Number(query.current), size: Number(query.size) },
  }
})

answer(updateLine, ({ query: { beUserId, projectType, type }, user }) =>
  setLike(user.id, beUserId, Number(projectType) as RankingType, type === '0'),
)
