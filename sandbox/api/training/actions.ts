import {
  addActSelf,
  getActionDetail,
  getActionInfo,
  getActionSelf,
  getActionType,
  getActionWeek,
} from '../../../src/api/action'
import { actiongetActionInfo } from '../../../src/api/search'
import { answer, page } from '../../answer'
import {
  actionCard,
  actionDetail,
  actionsFor,
  actionsFoundBy,
  actionWith,
  addOwnAction,
  bodyParts,
  newsFor,
  ownActionsOf,
} from '../../world/training/actions'

answer(getActionType, () => bodyParts)
answer(getActionInfo, ({ query }) =>
  page(actionsFor(query.typeId, query.groupTag).map(actionCard), query),
)
answer(actiongetActionInfo, ({ query }) =>
  page(actionsFoundBy(query.actionName).map(actionCard), query),
)
answer(getActionDetail, ({ query }) => actionDetail(actionWith(query.id)))
answer(getActionWeek, ({ user }) => newsFor(user.id))

answer(getActionSelf, ({ user }) => ownActionsOf(user.id))
answer(addActSelf, ({ body, user }) => addOwnAction(user.id, body.name))
