import type { CommandTable } from '@/features/live/room/messages'
import { noticeCommands, type Notice } from '@/features/live/room/notices'
import type { Lesson } from './lesson'

export interface Screen {
  notify: (notice: Notice) => void
  leave: () => void
}

export function classroomCommands(lesson: Lesson, screen: Screen): CommandTable {
  const notices = noticeCommands({ ...screen, onShut: lesson.pause })
  const renewVoice = () => lesson.flags.isVoice && lesson.openVoice()
  return {
    ...notices,
    webCloseOnlineLive: notices.WebCloseLive,
    EnterLiveRemind: renewVoice,
    LeaveLiveRemind: renewVoice,
    UserStartCourse: lesson.startPreview,
    CoachPauseCourse: lesson.pause,
    CoachContinueCourse: lesson.goOn,
    FinshCourse: lesson.finish,
  }
}
