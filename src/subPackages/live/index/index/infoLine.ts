import type { LiveCourseItem } from '@/api/live'

/** "40分钟 · 初学 · HIIT 燃脂", less what the class doesn't tell. */
export const infoLine = ({ liveCourseDuration, liveCourseLevel, liveCourseName }: LiveCourseItem) =>
  [liveCourseDuration && `${liveCourseDuration}分钟`, liveCourseLevel, liveCourseName]
    .filter(Boolean)
    .join(' · ')
