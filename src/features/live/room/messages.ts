import type { RoomMessage } from '@/host/chatRooms'
import { parseJson } from '@/host/json'

/** Who speaks, or whom a command concerns. */
export interface Speaker {
  userId: string
  userNickname: string
  userLevel: number
}

export interface LiveChatLine extends Speaker {
  text: string
}

/** What the backend tells a room. Fields that a command doesn't carry are empty. */
export interface LiveRoomCommand extends Speaker {
  content: string
}

/** A command's name → what it does. Other names do nothing. */
export type CommandTable = Record<string, (command: LiveRoomCommand) => void>

/** An id may come as a number. */
const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''

function fieldsIn(json = ''): LiveRoomCommand | undefined {
  const data = parseJson(json)
  if (typeof data !== 'object' || !data) return undefined
  const { userId, userNickname, userLevel, content } = data as Record<string, unknown>
  return {
    userId: textOf(userId),
    userNickname: textOf(userNickname),
    userLevel: Number(textOf(userLevel)) || 0,
    content: textOf(content),
  }
}

export interface RoomListener {
  onLine: (line: LiveChatLine) => void
  commands: CommandTable
}

/** Acts on a message if it is this room's: the phone stays in every room that it has ever joined. */
export function takeMessage(
  { type, conversationID, payload, cloudCustomData }: RoomMessage,
  groupId: string,
  { onLine, commands }: RoomListener,
) {
  if (conversationID !== `GROUP${groupId}`) return
  if (type === 'TIMTextElem') {
    const speaker = fieldsIn(cloudCustomData)
    if (speaker) onLine({ ...speaker, text: textOf(payload.text) })
  } else if (type === 'TIMCustomElem') {
    const name = textOf(payload.description)
    const command = fieldsIn(payload.data)
    if (command && Object.hasOwn(commands, name)) commands[name](command)
  }
}
