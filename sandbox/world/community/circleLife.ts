import { refuse } from '../../answer'
import { checkGuess } from '../account/guesses'
import { joinGroup, leaveGroup, setGroup } from '../messages/chat'
import { newId, now } from '../state'
import {
  allCircles,
  circlesOf,
  circleWith,
  dropCircle,
  isMember,
  joinedCircle,
  keepCircle,
  membersOf,
  ownCircle,
  type Circle,
} from './circles'

/** A circle from its founding to its end. Its group in the chat follows every step. */

/** What the owner decides. */
export type CirclePlan = Omit<
  Circle,
  'id' | 'ownerId' | 'memberIds' | 'at' | 'likes' | 'activities' | 'clockIns'
>

const updateGroup = ({ id, memberIds, subject, pictures }: Circle) =>
  setGroup(id, memberIds, { name: subject, avatar: pictures[0] })

export function found(ownerId: string, plan: CirclePlan) {
  const circle: Circle = {
    ...plan,
    id: newId(),
    ownerId,
    memberIds: [ownerId],
    at: now(),
    likes: [],
    activities: [],
    clockIns: [],
  }
  keepCircle(circle)
  updateGroup(circle)
  return circle
}

export function revise(userId: string, circleId: string, plan: CirclePlan) {
  const circle = ownCircle(userId, circleId)
  const { length } = membersOf(circle)
  if (plan.mostMembers < length) refuse(`人数上限不能少于现有的${length}位圈友`)
  updateGroup(Object.assign(circle, plan))
}

export function join(userId: string, circleId: string, cipher: string) {
  const circle = circleWith(circleId)
  if (isMember(userId, circle)) refuse('您已加入该圈子')
  const isRight = () => !circle.cipher || cipher === circle.cipher
  checkGuess({ id: userId }, circle.id, isRight, '加圈密码错误')
  if (membersOf(circle).length >= circle.mostMembers) refuse('圈子人数已满')
  circle.memberIds.push(userId)
  joinGroup(circle.id, userId)
}

function drop(circle: Circle, userId: string) {
  circle.memberIds = circle.memberIds.filter((id) => id !== userId)
  leaveGroup(circle.id, userId)
}

export function leave(userId: string, circleId: string) {
  const circle = joinedCircle(userId, circleId)
  if (circle.ownerId === userId) refuse('圈主请先转让管理权，或解散圈子')
  drop(circle, userId)
}

/** Whoever has left meanwhile is gone already, and doesn't hold up the others. */
export function removeMembers(userId: string, circleId: string, memberIds: string[]) {
  const circle = ownCircle(userId, circleId)
  if (!memberIds.length) refuse('请选择要移除的成员')
  if (memberIds.includes(userId)) refuse('不能移除圈主')
  for (const id of memberIds) drop(circle, id)
}

export function handOver(userId: string, circleId: string, heirId: string) {
  const circle = ownCircle(userId, circleId)
  if (heirId === userId) refuse('您已经是圈主')
  if (!membersOf(circle).includes(heirId)) refuse('该用户已不在圈子中')
  circle.ownerId = heirId
  circle.memberIds = [...new Set([heirId, ...circle.memberIds])]
}

export function dissolve(userId: string, circleId: string) {
  const circle = ownCircle(userId, circleId)
  dropCircle(circle)
  setGroup(circle.id, [])
}

/** Before an account is deleted: its own circles end, and it leaves the others. */
export function withdraw(userId: string) {
  for (const circle of circlesOf(userId)) {
    if (circle.ownerId === userId) dissolve(userId, circle.id)
    else drop(circle, userId)
  }
}

// Activities

function checked(content: string) {
  if (!content.trim()) refuse('请输入活动内容')
  return [...content].length > 100 ? refuse('活动内容最多100个字') : content
}

export function announce(userId: string, circleId: string, content: string) {
  const { activities } = ownCircle(userId, circleId)
  activities.unshift({ id: newId(), writerId: userId, content: checked(content), at: now() })
}

function ownActivity(userId: string, id: string) {
  for (const circle of allCircles()) {
    const activity = circle.activities.find((known) => known.id === id)
    if (!activity || !isMember(userId, circle)) continue
    return activity.writerId === userId ? { circle, activity } : refuse('只能操作自己发布的活动')
  }
  return refuse('活动不存在或已被删除')
}

export function rewriteActivity(userId: string, id: string, content: string) {
  ownActivity(userId, id).activity.content = checked(content)
}

export function deleteActivity(userId: string, id: string) {
  const { circle, activity } = ownActivity(userId, id)
  circle.activities.splice(circle.activities.indexOf(activity), 1)
}
