import type { CommandTable, LiveChatLine } from '@/features/live/room/messages'
import { noticeCommands, type Notice } from '@/features/live/room/notices'

export interface RoomState {
  isAdmin: boolean
  /** The coach has stepped away; the picture rests. */
  waitBln: boolean
  /** The class is over. */
  closeBln: boolean
  /** The course's card is shown. */
  courseBln: boolean
  /** The platform has taken the stream off. */
  isStopped: boolean
}

interface Effects {
  notify: (notice: Notice) => void
  leave: () => void
  addLine: (line: LiveChatLine) => void
  getPersonList: () => void
}

export const roomCommands = (
  room: RoomState,
  { notify, leave, addLine, getPersonList }: Effects,
): CommandTable => ({
  CoursePush: () => (room.courseBln = true),
  SuspendLive: () => (room.waitBln = true),
  ContinueLive: () => (room.waitBln = false),
  CloseLive: () => (room.closeBln = true),
  EnterLiveRemind({ content, ...speaker }) {
    addLine({ ...speaker, text: content })
    getPersonList()
  },
  LeaveLiveRemind: () => getPersonList(),
  ...noticeCommands({
    notify,
    leave,
    onAdmin: () => (room.isAdmin = true),
    onShut: () => (room.isStopped = true),
  }),
})
