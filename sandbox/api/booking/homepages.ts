import { comment, personalHome } from '../../../src/api/booking'
import { blockingSave, personalInfo } from '../../../src/api/community'
import { setNickname } from '../../../src/api/mineSettings'
import { answer, page, refuse } from '../../answer'
import { accountById } from '../../world/account/accounts'
import { block } from '../../world/account/blocks'
import { coachWith } from '../../world/booking/coaches'
import { allCommentsOn } from '../../world/booking/comments'
import { seePostsOf } from '../../world/community/follows'
import { ageAndSignOf } from '../../world/community/birthdays'
import { standingOf } from '../../world/community/homepages'
import { members, personWith } from '../../world/community/people'
import { homepageOf } from '../../world/mine/homepage'
import { remarkOf, setRemark } from '../../world/messages/remarks'
import { levelOfMember } from '../../world/rewards/levels'
import { districts } from '../../world/shell/regions'
import { timeText } from '../../world/state'

answer(personalHome, ({ query }) => {
  const coach = coachWith(query.coachId)
  return {
    certificate: coach.certificates.length,
    comment: allCommentsOn(coach).length,
    totalClassHour: coach.lessons,
  }
})

answer(comment, ({ query }) => {
  const comments = allCommentsOn(coachWith(query.coachId)).map(({ author, ...said }) => ({
    avatar: author?.avatar ?? '',
    userName: author?.nickName ?? '',
    isAnonymity: !author,
    scoreStars: said.stars,
    commentTags: said.tags.join(','),
    content: said.content,
    createTime: timeText(said.at).slice(0, 10),
    imgs: said.pictures,
  }))
  return { ...page(comments, query), current: Number(query.current) }
})

function particularsOf(id: string) {
  const account = accountById(id)
  if (account) return homepageOf(account)
  const index = members.findIndex((member) => member.id === id)
  return { ...ageAndSignOf(id), cover: null, level: index < 0 ? 'LV1' : levelOfMember(index).name }
}

answer(personalInfo, ({ query, user }) => {
  const { id, name, avatar, sex, motto, cityCode } = personWith(query.personId)
  if (query.readAll) seePostsOf(user.id, id)
  const account = accountById(id)
  const district = districts.find(({ code }) => code === cityCode)
  return {
    id,
    userId: id,
    userName: name,
    userNickName: name,
    userAliasName: remarkOf(user.id, id),
    avatar,
    sex,
    province: account?.province ?? district?.province ?? '',
    city: account?.city ?? (district ? district.city || district.province : ''),
    introduce: motto,
    isOwn: id === user.id,
    ...particularsOf(id),
    ...standingOf(id, user.id),
  }
})

answer(setNickname, ({ body, user }) => setRemark(user.id, personWith(body.userId).id, body.name))

answer(blockingSave, ({ body, user }) => {
  if (body.blockUser === user.id) refuse('不能屏蔽自己')
  block(user.id, 'posts', personWith(body.blockUser))
})
