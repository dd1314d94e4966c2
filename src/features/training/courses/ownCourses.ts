import { tagList } from '@/api/trainingCourse'
import { answered } from '@/host/failure'

/** Tells whether a course was added or deleted. */
export async function countOwnCourses() {
  const params = { tag: 2, actionType: '', name: '', current: 1, size: 1 } as const
  return (await tagList({ params }).then(answered)).total
}
