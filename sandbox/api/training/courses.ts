import {
  actionShare,
  addCourse,
  delAction,
  getCourseInfo,
  getCourseList,
  getTotal,
  tagList,
  updCourse,
} from '../../../src/api/trainingCourse'
import { answer, page, refuse } from '../../answer'
import { isFollowing } from '../../world/community/follows'
import {
  changeCourse,
  courseCard,
  courseFor,
  courseShownTo,
  coursesOpenTo,
  createCourse,
  deleteCourses,
  isByCoach,
  ownCourse,
  shareCourse,
} from '../../world/training/courses'
import { timesTrained, trainedCourses } from '../../world/training/trainings'

const official = (userId: string) => coursesOpenTo(userId).filter(({ isOfficial }) => isOfficial)
const own = (userId: string) => coursesOpenTo(userId).filter(({ ownerId }) => ownerId === userId)
const byCoaches = (userId: string) => coursesOpenTo(userId).filter(isByCoach)
const tabs = [official, own, byCoaches, trainedCourses]

answer(tagList, ({ query, user }) => {
  const word = query.name.trim()
  const found = tabs[Number(query.tag) - 1](user.id).filter(
    ({ name, types }) =>
      name.includes(word) && (!query.actionType || types.some(({ id }) => id === query.actionType)),
  )
  return page(found.map(courseCard), query)
})

answer(getCourseList, ({ query, user }) => {
  const plannable = new Set([own, official, byCoaches].flatMap((tab) => tab(user.id)))
  return page([...plannable].map(courseCard), query)
})

answer(getCourseInfo, ({ query, user }) => courseShownTo(user, courseFor(user.id, query.id)))

answer(getTotal, ({ query, user }) => {
  const course = courseFor(user.id, query.id)
  return { ...courseShownTo(user, course), total: timesTrained(user.id, course) }
})

answer(addCourse, ({ body, user }) => createCourse(user.id, body))
answer(updCourse, ({ body, user }) => changeCourse(user.id, body))
answer(delAction, ({ body, user }) => deleteCourses(user.id, body.ids))

answer(actionShare, ({ body, user }) => {
  const course = ownCourse(user.id, body.id)
  if (!isFollowing(user.id, body.toUserId)) refuse('只能分享给已关注的人')
  shareCourse(course, body.toUserId)
})
