import { commentLook, commentSubmit, evalTag } from '../../../src/api/booking'
import {
  getEvaluate,
  getEvaluateGroup,
  getList,
  save,
  saveCommon,
} from '../../../src/api/evaluation'
import { answer, refuse } from '../../answer'
import { faces, forms, praises } from '../../world/orders/evaluationForms'
import { evaluationOf, giveScore, giveStars } from '../../world/orders/evaluations'
import { orderOf } from '../../world/orders/orders'

const given = (userId: string, { orderNumber, type }: { orderNumber: string; type: string }) =>
  evaluationOf(orderOf(userId, orderNumber), Number(type)) ?? refuse('暂无评价')

// In stars

answer(evalTag, () => praises.map((tagName) => ({ tagName })))

answer(commentSubmit, ({ user, body }) =>
  giveStars(orderOf(user.id, body.parentId), Number(body.type), {
    stars: body.score / 20,
    tags: body.commentTags.split(',').filter(Boolean),
    isAnonymous: body.isAnonymity,
  }),
)

answer(commentLook, ({ user, query }) => {
  const { stars, tags, isAnonymous } = given(user.id, query)
  return { scoreStars: stars, commentTags: tags.join(','), isAnonymity: isAnonymous }
})

// In the scored form

answer(getList, ({ query }) => ({
  tpOptions: faces,
  questionsList: forms[Number(query.type)] ?? refuse('该类型的订单暂不支持评价'),
}))

answer(saveCommon, ({ user, body }) =>
  giveScore(orderOf(user.id, body.parentId), Number(body.type), {
    face: body.wholeEvaluate,
    answerIds: body.list.map(({ answerId }) => answerId),
    score: body.score,
    content: body.content,
    isAnonymous: body.isAnonymity,
  }),
)

answer(getEvaluate, ({ user, query }) => {
  const { stars, answers, content, isAnonymous } = given(user.id, query)
  return {
    wholeEvaluate: stars,
    wholeEvaluateName: faces[stars - 1].title,
    list: answers,
    content,
    isAnonymity: isAnonymous,
  }
})

// The app sells no group classes, so nobody has one to evaluate.

answer(save, () => refuse('团课订单不存在'))
answer(getEvaluateGroup, () => refuse('团课订单不存在'))
