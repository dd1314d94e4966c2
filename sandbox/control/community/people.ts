import { refuse } from '../../answer'
import { button, typed } from '../../controls'
import { accountByPhone, userWith } from '../../world/account/accounts'
import { addComment } from '../../world/community/comments'
import { follow, isFollowing } from '../../world/community/follows'
import { isLikedBy, setLiked } from '../../world/community/likes'
import { members, personNamed, residents } from '../../world/community/people'
import { maySee, postsOf, publish, type PostDraft } from '../../world/community/posts'

/** What other people do in the community. Without a number it happens to the demo user. */

function latestPostOf(phone?: string) {
  const { id } = userWith(phone)
  const [post] = postsOf(id, id).filter((own) => maySee(members[0].id, own))
  return post ?? refuse('请先发布一条所有人可见的动态')
}

const somebodyWho = (fits: (id: string) => boolean) =>
  residents.find(({ id }) => fits(id)) ?? refuse('所有人都已经这样做过了')

/** Somebody who hasn't yet likes the user's latest post. Answers who. */
export function like(phone?: string) {
  const post = latestPostOf(phone)
  const person = somebodyWho((id) => !isLikedBy(id, post))
  setLiked(person.id, post, true)
  return person
}

/** Somebody comments on the user's latest post. */
export const comment = (text: string, phone?: string, from = members[0].name) =>
  addComment(personNamed(from).id, latestPostOf(phone).id, text)

/** The user gets a fan more. Answers who. */
export function newFan(phone?: string) {
  const user = userWith(phone)
  const person = somebodyWho((id) => !isFollowing(id, user.id))
  follow(person.id, user.id)
  return person
}

export function followEachOther(phone: string, otherPhone?: string) {
  const [one, other] = [userWith(phone), userWith(otherPhone)]
  follow(one.id, other.id)
  follow(other.id, one.id)
}

/** Somebody publishes, by their name. */
export const post = (draft: PostDraft, from = members[0].name) =>
  publish(personNamed(from).id, draft)

export const controls = [
  button('有人点赞我的动态', ({ user }) => `${like(user.phone).name} 点了赞`),
  typed('有人评论我的动态', '练得真棒！', ({ user }, text) => comment(text, user.phone)),
  button('有人关注我', ({ user }) => `${newFan(user.phone).name} 关注了你`),
  typed('与这个手机号互相关注', '13800138000', ({ user }, phone) => {
    if (!accountByPhone(phone)) refuse('这个手机号还没有登录过')
    followEachOther(phone, user.phone)
  }),
  typed('有人发布动态', '今天也动起来了！', (_, content) =>
    post({ content, list: [`/files/world/posts/run-f-${Date.now() % 1000}.jpg`] }),
  ),
]
