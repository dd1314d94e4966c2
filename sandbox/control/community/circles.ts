import { refuse } from '../../answer'
import { button, typed } from '../../controls'
import { userWith } from '../../world/account/accounts'
import * as life from '../../world/community/circleLife'
import { allCircles, circlesOf, isMember, type Circle } from '../../world/community/circles'
import { residents } from '../../world/community/people'

/** What owners and members of circles do. Without a number it happens to the demo user. */

export function circleNamed(subject: string) {
  const circle = allCircles().find((known) => known.subject === subject)
  if (!circle) throw new Error(`No circle is called ${subject}`)
  return circle
}

/** The newest that the user owns. */
export function ownedCircle(phone?: string) {
  const { id } = userWith(phone)
  return circlesOf(id).find(({ ownerId }) => ownerId === id) ?? refuse('请先创建一个圈子')
}

/** The newest of somebody else's that the user belongs to. */
export function othersCircle(phone?: string) {
  const { id } = userWith(phone)
  return circlesOf(id).find(({ ownerId }) => ownerId !== id) ?? refuse('请先加入一个别人的圈子')
}

/** Somebody who isn't a member yet joins. Answers who. */
export function newMember(circle: Circle) {
  const person = residents.find(({ id }) => !isMember(id, circle)) ?? refuse('所有人都已经加入了')
  life.join(person.id, circle.id, circle.cipher)
  return person
}

/** Lets the owner of a circle that the user belongs to act, and tells in which. */
function asOwner(phone: string, act: (ownerId: string, circleId: string) => void) {
  const { id, ownerId, subject } = othersCircle(phone)
  act(ownerId, id)
  return `圈子：${subject}`
}

export const controls = [
  button('查看私密圈子的密码', () =>
    allCircles()
      .filter(({ cipher }) => cipher)
      .map(({ subject, cipher }) => `${subject} ${cipher}`)
      .join('；'),
  ),
  button('有人加入我的圈子', ({ user }) => `${newMember(ownedCircle(user.phone)).name} 加入了`),
  typed('圈主发布活动', '周六早上八点老地方集合', ({ user }, content) =>
    asOwner(user.phone, (owner, circle) => life.announce(owner, circle, content)),
  ),
  button('圈主把圈子转让给我', ({ user }) =>
    asOwner(user.phone, (owner, circle) => life.handOver(owner, circle, user.id)),
  ),
  button('圈主把我移出圈子', ({ user }) =>
    asOwner(user.phone, (owner, circle) => life.removeMembers(owner, circle, [user.id])),
  ),
  button('圈主解散圈子', ({ user }) => asOwner(user.phone, life.dissolve)),
]
