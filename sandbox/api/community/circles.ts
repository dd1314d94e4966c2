import { activityList, getDaziMes, type CircleMember } from '../../../src/api/circle'
import { answer, page } from '../../answer'
import { circleOfChat, circleWith, membersOf } from '../../world/community/circles'
import { personWith } from '../../world/community/people'
import { timeText } from '../../world/state'

/** A chat knows its circle only by the group's id. */
const circleBehind = (id: string) => circleOfChat(id) ?? circleWith(id)

function memberView(id: string): CircleMember {
  const { name, avatar, appRole, cityCode, priceCityCode } = personWith(id)
  return { userId: id, nickName: name, avatar, appRole, cityCode, priceCityCode }
}

answer(getDaziMes, ({ query, user }) => {
  const circle = circleBehind(query.id)
  const { id, subject, description, address, cityCode, cityName, latitude, longitude } = circle
  const owner = memberView(circle.ownerId)
  const members = membersOf(circle)
  return {
    ...{ id, subject, description, address, cityCode, cityName, latitude, longitude },
    groupId: circle.categoryId,
    groupChat: circle.groupChat,
    showImg: circle.pictures.join(),
    isPrivate: circle.cipher ? 1 : 0,
    cipher: owner.userId === user.id ? circle.cipher : undefined,
    userId: owner.userId,
    userNickName: owner.nickName,
    userAvatar: owner.avatar,
    appRole: owner.appRole,
    priceCityCode: owner.priceCityCode,
    membersNumber: circle.mostMembers,
    membersAddNumber: members.length,
    daziMembers: members.map((one) => ({ ...memberView(one), owner: one === owner.userId })),
    isJoin: Number(members.includes(user.id)),
    isClock: 0,
    isLikes: Number(circle.likes.some(({ userId }) => userId === user.id)),
    likesCount: circle.likes.length,
    createTime: timeText(circle.at),
  }
})

answer(activityList, ({ query, user }) => {
  const { activities, ownerId } = circleBehind(query.daziId)
  const own = ownerId === user.id
  return page(
    activities.map(({ id, content, at }) => ({ id, content, createTime: timeText(at), own })),
    query,
  )
})
