import { tagList } from '@/api/trainingCourse'
import type { PageQuery } from '@/api/model'

/** For `whatBecame` of a course that is added or deleted. */
export const ownCourses = (page: PageQuery) =>
  tagList({ params: { ...page, tag: 2, actionType: '', name: '' } })
