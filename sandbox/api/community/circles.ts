import * as api from '../../../src/api/circle'
import { diaryDati, diaryqList, postCategory } from '../../../src/api/community'
import { answer, page, refuse } from '../../answer'
import { isOfficial } from '../../checks'
import { isStored } from '../../storage'
import type { Account } from '../../world/account/accounts'
import * as life from '../../world/community/circleLife'
import {
  activitiesIn,
  allCircles,
  circleCategories,
  circlesOf,
  circleWith,
  clockIn,
  joinedCircle,
  membersOf,
  ownCircle,
  postsIn,
  rankingIn,
  toggleCircleLike,
  type Circle,
} from '../../world/community/circles'
import { publish } from '../../world/community/posts'
import { circleView, memberView, postPage, postView } from '../../world/community/views'
import { districts, pointIn } from '../../world/shell/regions'
import { timeText } from '../../world/state'

const memberViews = (circle: Circle) => membersOf(circle).map((id) => memberView(circle, id))

const provedId = (user: Account) => (user.isRealName ? user.id : refuse('请先完成实名认证'))

const fits = (text: string, most: number) => text.trim() && [...text].length <= most

/** `kept`: the pictures that the circle has already. */
function planIn(form: api.CircleForm, kept: string[] = []): life.CirclePlan {
  const { subject, description, address, cityCode } = form
  const mostMembers = Number(form.membersNumber)
  const cipher = Number(form.isPrivate) === 1 ? form.cipher : undefined
  const category = circleCategories.find(({ id }) => id === form.groupId)
  const district = districts.find(({ code }) => code === cityCode)
  const place = pointIn(form)
  const pictures = form.showImg.split(',').filter(Boolean)

  if (!fits(subject, 20)) refuse('主题需为1到20个字')
  if (isOfficial(subject)) refuse('主题不能冒充官方或客服')
  if (!fits(description, 300)) refuse('主题描述需为1到300个字')
  if (!Number.isInteger(mostMembers) || mostMembers < 1 || mostMembers > 200)
    refuse('圈友人数需为1到200人')
  if (!category) refuse('圈子分类不存在')
  if (!address || !district || !place) refuse('位置无效，请重新选择')
  if (cipher !== undefined && !/^\d{4}$/.test(cipher)) refuse('请输入4位数字密码')
  if (pictures.length > 9 || !pictures.every((one) => isStored(one) || kept.includes(one)))
    refuse('图片无效，请重新上传')

  return {
    ...{ subject, description, mostMembers, address, cityCode, ...place },
    categoryId: category.id,
    cityName: district.city || district.province,
    cipher: cipher ?? '',
    pictures: pictures.length ? pictures : [category.defaultImg],
  }
}

// Finding circles

answer(api.getDaziGroup, () => circleCategories)

answer(diaryqList, ({ query, user }) => {
  const circles = allCircles()
    .filter(({ categoryId }) => !query.groupId || categoryId === query.groupId)
    .map((circle) => circleView(user.id, circle))
  return page(circles, query)
})

answer(api.getDaziMyList, ({ query, user }) => {
  const circles = circlesOf(user.id).map((circle) => ({
    ...circleView(user.id, circle),
    memberRole: circle.ownerId === user.id ? 0 : 1,
  }))
  return page(circles, query)
})

answer(api.getDaziMes, ({ query, user }) => {
  const circle = circleWith(query.id)
  return { ...circleView(user.id, circle), daziMembers: memberViews(circle) }
})

// Anybody

answer(api.dazilikes, ({ body, user }) => toggleCircleLike(user.id, body.daziId))

answer(api.communityShare, ({ body }) => void circleWith(body.daziId))

answer(api.diaryDazi, ({ body, user }) => {
  const { id, subject, description, pictures, cityCode, cityName, address } = circleWith(
    body.daziId,
  )
  const post = publish(user.id, {
    ...{ cityCode, cityName, address },
    category: postCategory.circle,
    circleId: id,
    content: `推荐圈子「${subject}」：${description}`,
    list: [...pictures],
  })
  return postView(user.id, post)
})

answer(api.addDazi, ({ body, user }) => void life.found(provedId(user), planIn(body)))

answer(api.joinDazi, ({ body, user }) => {
  life.join(provedId(user), body.daziId, body.cipher)
  return true
})

// Members

answer(api.getDaziList, ({ query, user }) => memberViews(joinedCircle(user.id, query.daziId)))

answer(diaryDati, ({ query, user }) =>
  postPage(user.id, postsIn(user.id, circleWith(query.daziId)), query),
)

answer(api.activityList, ({ query, user }) => {
  const activities = activitiesIn(user.id, circleWith(query.daziId)).map(
    ({ id, content, at, writerId }) => ({
      id,
      content,
      createTime: timeText(at),
      own: writerId === user.id,
    }),
  )
  return page(activities, query)
})

answer(api.clocklist, ({ query, user }) => {
  const circle = circleWith(query.daziId)
  return rankingIn(user.id, circle).map(({ userId, count }) => ({
    ...memberView(circle, userId),
    count,
  }))
})

answer(api.daziclock, ({ body, user }) => {
  clockIn(user.id, body.daziId)
  return true
})

answer(api.outDazi, ({ body, user }) => life.leave(user.id, body.daziId))

// The owner

answer(api.upd, ({ body, user }) =>
  life.revise(user.id, body.id, planIn(body, ownCircle(user.id, body.id).pictures)),
)

answer(api.removeDazi, ({ body, user }) => life.removeMembers(user.id, body.daziId, body.userIds))

answer(api.transfer, ({ body, user }) => {
  life.handOver(user.id, body.daziId, body.recipientId)
  return true
})

answer(api.dissolutionDazi, ({ body, user }) => life.dissolve(user.id, body.daziId))

answer(api.addActivity, ({ body, user }) => life.announce(user.id, body.daziId, body.content))
answer(api.updActivity, ({ body, user }) => life.rewriteActivity(user.id, body.id, body.content))
answer(api.delActivity, ({ body, user }) => life.deleteActivity(user.id, body.id))
