import { collection, collectionCancel as uncollect, isCollection } from '../../../src/api/action'
import { collectionsaveOrDelete } from '../../../src/api/community'
import { collectionCancel, collectionList, dcollectionList } from '../../../src/api/mine'
import { answer, page } from '../../answer'
import { postFor } from '../../world/community/posts'
import { postPage } from '../../world/community/views'
import {
  actionsCollectedBy,
  collect,
  collectionOf,
  dropCollections,
  postsCollectedBy,
  setPostCollected,
} from '../../world/mine/collections'
import { actionWith, shownTo } from '../../world/training/actions'

answer(dcollectionList, ({ query, user }) => postPage(user.id, postsCollectedBy(user.id), query))
answer(collectionsaveOrDelete, ({ query, user }) =>
  setPostCollected(user.id, postFor(user.id, query.diaryId).id, query.type === '1'),
)

answer(collectionList, ({ query, user }) => {
  const rows = actionsCollectedBy(user.id).map(({ id, actionId }) => {
    const { name, picture } = shownTo(user, actionWith(actionId))
    return { id, commonId: actionId, url: picture, name }
  })
  return page(rows, query)
})
answer(collectionCancel, ({ query, user }) => dropCollections(user.id, query.id.split(',')))

answer(isCollection, ({ query, user }) => Boolean(collectionOf(user.id, query.commonId)))
answer(collection, ({ body, user }) => collect(user.id, body.commonId))
answer(uncollect, ({ body, user }) => {
  const entry = collectionOf(user.id, body.commonId)
  if (entry) dropCollections(user.id, [entry.id])
})
