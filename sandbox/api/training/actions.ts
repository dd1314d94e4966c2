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
import type { Account } from '../../world/account/accounts'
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
  shownTo,
  type Action,
} from '../../world/training/actions'

const cardsFor = (user: Account, found: Action[]) =>
  found.map((action) => actionCard(shownTo(user, action)))

answer(getActionType, () => bodyParts)
answer(getActionInfo, ({ query, user }) =>
  page(cardsFor(user, actionsFor(query.typeId, query.groupTag)), query),
)
answer(actiongetActionInfo, ({ query, user }) =>
  page(cardsFor(user, actionsFoundBy(query.actionName)), query),
)
answer(getActionDetail, ({ query, user }) => actionDetail(shownTo(user, actionWith(query.id))))
answer(getActionWeek, ({ user }) => newsFor(user.id))

answer(getActionSelf, ({ user }) => ownActionsOf(user.id))
answer(addActSelf, ({ body, user }) => addOwnAction(user.id, body.name))
