import type { ShareData } from '@/features/posters/shareData'
import { orDashes } from '@/common/measures'
import { pic } from '@/settings'

/** Stands in for a portrait. */
export const appLogo = pic('login/logo.png')

/** The lesson with nothing missing but its ordinal. Until it is known, dashes keep its place. */
export function safeOf(data?: ShareData) {
  const lesson = data?.list?.[0]
  return {
    text: data?.text ?? '',
    userName: data?.userName ?? '',
    userAvatar: data?.userAvatar ?? '',
    duration: orDashes(data && (data.duration ?? 0)),
    trainingExercises: data ? (data.trainingExercises ?? '') : '--',
    orderCount: data ? data.orderCount : '--',
    courseTypeName: data ? (lesson?.courseTypeName ?? '') : '--',
    dissipations: orDashes(data && (lesson?.dissipations ?? 0)),
    time: lesson?.time ?? '',
  }
}

export type PosterLesson = ReturnType<typeof safeOf>
