import type { ShareData } from '@/features/posters/shareData'
import { pic } from '@/settings'

/** Stands in for a portrait. */
export const appLogo = pic('login/logo.png')

/** The lesson with nothing missing but its ordinal. */
export function safeOf(data: ShareData = {}) {
  const lesson = data.list?.[0]
  return {
    text: data.text ?? '',
    userName: data.userName ?? '',
    userAvatar: data.userAvatar ?? '',
    duration: data.duration ?? 0,
    trainingExercises: data.trainingExercises ?? '',
    orderCount: data.orderCount,
    courseTypeName: lesson?.courseTypeName ?? '',
    dissipations: lesson ? lesson.dissipations : 0,
    time: lesson?.time ?? '',
  }
}

export type PosterLesson = ReturnType<typeof safeOf>
