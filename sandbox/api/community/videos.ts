import { homePageVideoList, squareVideoList } from '../../../src/api/community'
import { answer, page } from '../../answer'
import { homeVideos, squareVideos } from '../../world/community/videos'
import { postView } from '../../world/community/views'

answer(squareVideoList, ({ query: { diaryId, current, size }, user }) => {
  // A later page is asked for by the last video that the app has.
  const videos = squareVideos(user.id, diaryId).slice(Number(current) > 1 ? 1 : 0)
  const { records, ...counts } = page(videos, { size })
  return {
    ...counts,
    records: records.map((post) => ({ ...postView(user.id, post), path: post.list[0] })),
  }
})

answer(homePageVideoList, ({ query: { id, type, count, personId }, user }) =>
  homeVideos(user.id, type === '2' ? user.id : personId, id)
    .slice(0, Math.max(Number(count), 0))
    .map((post) => postView(user.id, post)),
)
