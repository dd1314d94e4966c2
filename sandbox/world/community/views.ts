import type { CircleInfo, CircleMember } from '../../../src/api/circle'
import type { DiaryPost, PostComment } from '../../../src/api/community'
import { page } from '../../answer'
import { collectorsOf } from '../mine/collections'
import { timeText } from '../state'
import { hasClockedIn, isMember, membersOf, type Circle } from './circles'
import { commentsOf, type Comment } from './comments'
import { isFollowing } from './follows'
import { isLikedBy, likesOf } from './likes'
import { personWith } from './people'
import { pictureOf, type Post } from './posts'

/** The community's records as the app is told them, each for one viewer. */

export function postView(viewerId: string, post: Post): DiaryPost {
  const author = personWith(post.authorId)
  const collectors = collectorsOf(post.id)
  return {
    id: post.id,
    category: post.category,
    content: post.content,
    list: post.list,
    imgPreview: pictureOf(post),
    motionData: post.workout,
    recordId: post.courseId,
    issuedId: author.id,
    userName: author.name,
    avatar: author.avatar,
    appRole: author.appRole,
    priceCityCode: author.priceCityCode,
    cityCode: post.cityCode,
    cityName: post.cityName,
    publisherAddress: post.address,
    releaseTime: timeText(post.at),
    likeNum: likesOf(post).length,
    isLike: isLikedBy(viewerId, post),
    commentNum: commentsOf(post).length,
    isFollower: isFollowing(viewerId, author.id),
    isOwn: viewerId === author.id,
    isPinned: post.pinned,
    visibility: post.visibility,
    isCollected: collectors.includes(viewerId),
    collectNum: collectors.length,
  }
}

/** One page of posts. */
export function postPage(viewerId: string, posts: Post[], query: Parameters<typeof page>[1]) {
  const { records, ...counts } = page(posts, query)
  return { ...counts, records: records.map((post) => postView(viewerId, post)) }
}

export function commentView(viewerId: string, post: Post, comment: Comment): PostComment {
  const { id, name, avatar, appRole, cityCode, priceCityCode } = personWith(comment.userId)
  return {
    id: comment.id,
    mainCommentId: comment.mainId,
    userId: id,
    userName: name,
    avatar,
    appRole,
    cityCode,
    priceCityCode,
    isAuthor: id === post.authorId,
    userItemId: post.authorId,
    content: comment.content,
    commentDate: timeText(comment.at),
    isLike: isLikedBy(viewerId, comment),
    likeNum: likesOf(comment).length,
  }
}

export function circleView(viewerId: string, circle: Circle): CircleInfo {
  const owner = personWith(circle.ownerId)
  return {
    id: circle.id,
    subject: circle.subject,
    description: circle.description,
    groupId: circle.categoryId,
    showImg: circle.pictures.join(','),
    membersNumber: circle.mostMembers,
    membersAddNumber: membersOf(circle).length,
    isPrivate: circle.cipher ? '1' : '0',
    cipher: viewerId === owner.id ? circle.cipher : undefined,
    groupChat: circle.id,
    address: circle.address,
    cityCode: circle.cityCode,
    cityName: circle.cityName,
    latitude: circle.latitude,
    longitude: circle.longitude,
    userId: owner.id,
    userName: owner.name,
    userNickName: owner.name,
    userAvatar: owner.avatar,
    appRole: owner.appRole,
    priceCityCode: owner.priceCityCode,
    isJoin: Number(isMember(viewerId, circle)),
    isClock: Number(hasClockedIn(viewerId, circle)),
    isLikes: Number(isLikedBy(viewerId, circle)),
    likesCount: likesOf(circle).length,
    createTime: timeText(circle.at),
  }
}

/** Visitors see the members too, so a coach's number isn't told. */
export function memberView(circle: Circle, userId: string): CircleMember {
  const { name, avatar, appRole, cityCode, priceCityCode } = personWith(userId)
  const owner = userId === circle.ownerId
  return { userId, name, nickName: name, avatar, appRole, cityCode, priceCityCode, owner }
}
