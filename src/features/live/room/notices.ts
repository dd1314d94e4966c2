import { userId } from '@/common/profile'
import type { CommandTable, LiveRoomCommand } from './messages'

/** What `<RoomNotice>` shows. */
export interface Notice {
  title?: string
  text: string
  confirmText: string
  cancelText?: string
  /** What the confirm button does after closing it. */
  act?: () => void
  /** It acts however it is closed, and no later notice takes its place. */
  isFinal?: boolean
}

interface Room {
  notify: (notice: Notice) => void
  leave: () => void
  /** The user has become the room's administrator. */
  onAdmin?: () => void
  /** The platform has closed the room. */
  onShut: () => void
}

/** The commands that every room answers with a notice. A page spreads them into its own table. */
export function noticeCommands({ notify, leave, onAdmin, onShut }: Room) {
  const confirmText = '我知道了'
  const ifMine = (act: (text: string) => void) => (command: LiveRoomCommand) => {
    if (command.userId === userId()) act(command.content)
  }
  const putOut = ifMine((text) => notify({ text, confirmText, act: leave, isFinal: true }))
  function shut({ content }: LiveRoomCommand) {
    onShut()
    notify({ title: '直播间已被关闭', text: `关闭原因：${content}`, confirmText, act: leave })
  }

  return {
    AddAdmin: ifMine((text) => {
      onAdmin?.()
      notify({ text, confirmText })
    }),
    LiveUserBanned: ifMine((text) => notify({ text, confirmText })),
    AddBlack: putOut,
    Kickout: putOut,
    WebCloseLive: shut,
    OfficialCloseLive: shut,
  } satisfies CommandTable
}
