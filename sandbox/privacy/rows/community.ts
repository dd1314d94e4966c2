import { postCategory } from '../../../src/api/community'
import * as circle from '../../../src/api/circle'
import * as api from '../../../src/api/community'
import { groupList } from '../../../src/api/message'
import { seenBy } from '../../../src/api/model'
import { announce, found, join } from '../../world/community/circleLife'
import { allCircles, clockIn } from '../../world/community/circles'
import { addComment } from '../../world/community/comments'
import { followedBy, isFollowing } from '../../world/community/follows'
import { setLiked } from '../../world/community/likes'
import { members } from '../../world/community/people'
import { publish, type PostDraft } from '../../world/community/posts'
import { workoutsOf } from '../../world/sport/workouts'
import { owner, row } from '../row'

const secret = '只写给自己看'

function post(draft: PostDraft = {}) {
  const made = publish(owner, {
    category: postCategory.video,
    content: secret,
    list: ['/a.mp4'],
    ...draft,
  })
  setLiked(members[0].id, made, true)
  const commentId = addComment(owner, made.id, secret).id
  return { id: made.id, diaryId: made.id, commentId }
}
const hiddenPost = () => post({ visibility: seenBy.author })

/** The owner's, behind a code, with one more member. */
function ownCircle() {
  const made = found(owner, { ...allCircles()[0], cipher: '8642', mostMembers: 20 })
  join(members[0].id, made.id, made.cipher)
  announce(owner, made.id, secret)
  clockIn(members[0].id, made.id)
  return { ...made, daziId: made.id }
}

export const rows = [
  row(api.diaryDetail, hiddenPost),
  row(api.diaryDetail, () => post({ visibility: seenBy.followers })),
  row(api.commentList, hiddenPost),
  row(api.queryByDiaryId, hiddenPost),
  row(api.squareVideoList, hiddenPost),
  row(api.diaryList, () => ({ ...hiddenPost(), issuedId: owner }), { secret }),
  row(api.diarySquareList, () => ({ ...hiddenPost(), groupId: '' }), { secret }),
  row(api.homePageVideoList, () => ({ ...hiddenPost(), personId: owner, count: 9 }), { secret }),
  row(api.commentSave, () => ({ ...hiddenPost(), content: '看到了' })),
  row(api.likeInsert, () => ({ ...hiddenPost(), category: 1 as const })),
  row(api.likeInsert, () => ({ diaryId: hiddenPost().commentId, category: 0 as const })),
  row(api.collectionsaveOrDelete, hiddenPost),
  row(api.diaryPin, post),
  row(api.diaryVisibility, () => ({ ...post(), visibility: seenBy.author })),
  row(api.diaryRemove, post),
  row(api.removeOne, () => ({ id: post().commentId })),
  row(api.diarySave, () => ({ category: 2 as const, recordId: workoutsOf(owner)[0].id })),
  row(
    api.followerSave,
    () => ({
      followersId: owner,
      beFollowersId: members.find(({ id }) => isFollowing(owner, id))!.id,
    }),
    { guarded: () => followedBy(owner) },
  ),

  row(circle.getDaziMes, ownCircle, { secret: '"8642"' }),
  row(api.diaryqList, () => ({ groupId: ownCircle().categoryId }), { secret: '"8642"' }),
  row(circle.getDaziList, ownCircle),
  row(circle.activityList, ownCircle),
  row(circle.clocklist, ownCircle),
  row(api.diaryDati, ownCircle),
  row(groupList, () => [ownCircle().id]),
  row(circle.daziclock, ownCircle),
  row(circle.addActivity, () => ({ ...ownCircle(), content: '周六晨跑' })),
  row(circle.updActivity, () => ({ id: ownCircle().activities[0].id, content: '周六晨跑' })),
  row(circle.delActivity, () => ownCircle().activities[0]),
  row(circle.upd, () => {
    const made = ownCircle()
    return { ...made, groupId: made.categoryId, membersNumber: 30 }
  }),
  row(circle.removeDazi, () => ({ ...ownCircle(), userIds: [members[0].id] })),
  row(circle.transfer, () => ({ ...ownCircle(), recipientId: members[0].id })),
  row(circle.dissolutionDazi, ownCircle),
]
