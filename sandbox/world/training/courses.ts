import { role } from '../../../src/api/model'
import { postCategory } from '../../../src/api/community'
import type { SportMusicItem } from '../../../src/api/sport'
import type {
  CourseGroup,
  CourseItem,
  ResourceLabel,
  TrainingCourse,
  TrainingCourseCard,
  TrainingCourseForm,
} from '../../../src/api/trainingCourse'
import { sentState } from '../../../src/host/im/message'
import { refuse } from '../../answer'
import type { Account } from '../account/accounts'
import { exists, personWith } from '../community/people'
import { publish } from '../community/posts'
import { send } from '../messages/chat'
import { addressed, sharedCourse } from '../messages/chatCards'
import { newId, now, seeded, timeText } from '../state'
import { actionWith, shownTo } from './actions'
import { contentOf } from './courseForm'
import { earlierCourses, libraryItem } from './courseSeeds'

export interface Course {
  id: string
  /** None: the staff made it. */
  ownerId?: string
  isOfficial: boolean
  /** Otherwise it opens only for its owner and those it was sent to. */
  isPublished: boolean
  sentTo: Set<string>
  at: number
  name: string
  shortName: string
  coverUrl: string
  about: string
  level?: ResourceLabel
  types: ResourceLabel[]
  music?: SportMusicItem
  groups: CourseGroup[]
}

const kept = seeded(earlierCourses)

/** The latest first. A deleted account's are gone with it. */
export const courses = () => kept().filter(({ ownerId }) => !ownerId || exists(ownerId))

export const coursesOpenTo = (userId: string) =>
  courses().filter(
    ({ isPublished, ownerId, sentTo }) => isPublished || ownerId === userId || sentTo.has(userId),
  )

/** The only way to a course that holds who may see it. */
export const courseFor = (userId: string, id: string) =>
  coursesOpenTo(userId).find((course) => course.id === id) ?? refuse('课程不存在或已删除')

export function ownCourse(userId: string, id: string) {
  const course = courseFor(userId, id)
  return course.ownerId === userId ? course : refuse('只能操作自己创建的课程')
}

export const isByCoach = ({ ownerId, isOfficial }: Course) =>
  !isOfficial && ownerId !== undefined && personWith(ownerId).appRole === role.coach

/** Posts and chats have no picture of their own for a course without a cover. */
const pictureOf = ({ coverUrl }: Course) => coverUrl || '/files/sorvek/3.6.5/cover.png'

export const postAbout = (course: Course, authorId: string, content: string) =>
  void publish(authorId, {
    category: postCategory.course,
    courseId: course.id,
    list: [pictureOf(course)],
    content,
  })

const announce = (course: Course, ownerId: string) =>
  postAbout(course, ownerId, `我创建了课程「${course.name}」，一起来练吧。`)

export function createCourse(ownerId: string, form: TrainingCourseForm) {
  const course: Course = {
    ...contentOf(ownerId, form),
    id: newId(),
    ownerId,
    isOfficial: false,
    sentTo: new Set(),
    at: now(),
  }
  kept().unshift(course)
  if (course.isPublished) announce(course, ownerId)
}

export function changeCourse(userId: string, form: TrainingCourseForm & { id: string }) {
  const course = ownCourse(userId, form.id)
  const wasPublished = course.isPublished
  Object.assign(course, contentOf(userId, form, course.coverUrl))
  if (course.isPublished && !wasPublished) announce(course, userId)
}

/** All of them, or none. */
export function deleteCourses(userId: string, ids: string[]) {
  const doomed = new Set(ids.map((id) => ownCourse(userId, id)))
  for (const course of doomed) kept().splice(kept().indexOf(course), 1)
}

/** Its owner sends it as a card into their chat. */
export function shareCourse(course: Course, toUserId: string) {
  const { id: ID, name, about, ownerId = '' } = course
  const card = sharedCourse({ ID, name, about, coverUrl: pictureOf(course) })
  const { sentStatus } = send(ownerId, addressed(card, ownerId, toUserId))
  if (sentStatus === sentState.failed) refuse('对方拒收了你的消息')
  course.sentTo.add(toUserId)
}

const staff = { name: 'Sorvek官方', avatar: '/files/sorvek/login/logo.png' }

export function courseCard(course: Course): TrainingCourseCard {
  const { id, name, coverUrl, level, groups, isOfficial, ownerId } = course
  const author = ownerId ? personWith(ownerId) : staff
  return {
    id,
    name,
    coverUrl,
    actionLevelStr: level?.tagName,
    count: groups.reduce((sum, { items, loopCount }) => sum + items.length * loopCount, 0),
    source: isOfficial ? 0 : 1,
    createUserName: author.name,
    createUserAvatar: author.avatar,
  }
}

export const courseDetail = (course: Course): TrainingCourse => ({
  ...courseCard(course),
  shortName: course.shortName,
  about: course.about,
  actionLevel: course.level?.id ?? '',
  actionType: course.types.map(({ id }) => id).join(','),
  actionTypeNames: course.types.map(({ tagName }) => tagName).join(','),
  music: course.music?.id,
  musicName: course.music?.type,
  status: course.isPublished ? 1 : 0,
  publishTime: timeText(course.at),
  updateUser: course.ownerId ?? '',
  group: course.groups,
})

/** With the library's actions as they are demonstrated to this user. */
export function courseShownTo(user: Account, course: Course): TrainingCourse {
  const shown = (item: CourseItem) =>
    item.selfBuild ? item : { ...item, ...libraryItem(shownTo(user, actionWith(item.actionId))) }
  const group = course.groups.map((one) => ({ ...one, items: one.items.map(shown) }))
  return { ...courseDetail(course), group }
}
