import {
  activityList,
  dazilikes,
  getDaziGroup,
  getDaziMes,
  type CircleInfo,
  type CircleMember,
} from '../../../src/api/circle'
import { diaryqList } from '../../../src/api/community'
import { answer, page } from '../../answer'
import {
  allCircles,
  circleCategories,
  circleOfChat,
  circleWith,
  membersOf,
  toggleCircleLike,
  type Circle,
} from '../../world/community/circles'
import { personWith } from '../../world/community/people'
import { timeText } from '../../world/state'

/** A chat knows its circle only by the group's id. */
const circleBehind = (id: string) => circleOfChat(id) ?? circleWith(id)

function memberView(id: string): CircleMember {
  const { name, avatar, appRole, cityCode, priceCityCode } = personWith(id)
  return { userId: id, nickName: name, avatar, appRole, cityCode, priceCityCode }
}

function circleView(viewerId: string, circle: Circle): CircleInfo {
  const { id, subject, description, address, cityCode, cityName, latitude, longitude } = circle
  const owner = memberView(circle.ownerId)
  const members = membersOf(circle)
  return {
    ...{ id, subject, description, address, cityCode, cityName, latitude, longitude },
    groupId: circle.categoryId,
    groupChat: circle.groupChat,
    showImg: circle.pictures.join(),
    isPrivate: circle.cipher ? 1 : 0,
    cipher: owner.userId === viewerId ? circle.cipher : undefined,
    userId: owner.userId,
    userNickName: owner.nickName,
    userName: owner.nickName,
    userAvatar: owner.avatar,
    appRole: owner.appRole,
    priceCityCode: owner.priceCityCode,
    membersNumber: circle.mostMembers,
    membersAddNumber: members.length,
    isJoin: Number(members.includes(viewerId)),
    isClock: 0,
    isLikes: Number(circle.likes.some(({ userId }) => userId === viewerId)),
    likesCount: circle.likes.length,
    createTime: timeText(circle.at),
  }
}

answer(getDaziGroup, () => circleCategories)

answer(diaryqList, ({ query, user }) => {
  const circles = allCircles().filter(
    ({ categoryId }) => !query.groupId || categoryId === query.groupId,
  )
  return page(
    circles.map((circle) => circleView(user.id, circle)),
    query,
  )
})

answer(getDaziMes, ({ query, user }) => {
  const circle = circleBehind(query.id)
  const daziMembers = membersOf(circle).map((id) => ({
    ...memberView(id),
    owner: id === circle.ownerId,
  }))
  return { ...circleView(user.id, circle), daziMembers }
})

answer(dazilikes, ({ body, user }) => toggleCircleLike(user.id, body.daziId))

answer(activityList, ({ query, user }) => {
  const { activities, ownerId } = circleBehind(query.daziId)
  const own = ownerId === user.id
  return page(
    activities.map(({ id, content, at }) => ({ id, content, createTime: timeText(at), own })),
    query,
  )
})
