import type { RoomMessage } from '../../../src/host/chatRooms'
import { newId, seeded } from '../state'

/** The service behind the chats of live rooms. */

const rooms = seeded(() => new Set<string>())
/** Lets phones into the chat of a room. */
export const openRoom = (id: string) => void rooms().add(id)
export const closeRoom = (id: string) => void rooms().delete(id)

/** True lets the user in, a text says why not. Undefined: the room is none of its own. */
type Doorkeeper = (room: string, userId: string) => true | string | undefined
const doorkeepers: Doorkeeper[] = [(room) => rooms().has(room) || undefined]
/** For an area whose records have rooms. */
export const keepDoors = (keeper: Doorkeeper) => void doorkeepers.push(keeper)

export const admission = (room: string, userId: string) =>
  doorkeepers.map((keeper) => keeper(room, userId)).find(Boolean) ?? '该聊天室不存在或已关闭'

type Listener = (to: { room: string } | { user: string }, message: RoomMessage) => void
let tell: Listener = () => undefined
/** Whoever carries the messages to the phones. */
export const onRoomMessages = (listener: Listener) => void (tell = listener)

export interface Speaker {
  userId: string
  userNickname: string
  /** Shown in the badge beside the name. */
  userLevel: number
}

/** Puts a line into a room's chat. */
export function sayInRoom(room: string, speaker: Speaker, text: string) {
  tell(
    { room },
    {
      ID: newId(),
      type: 'TIMTextElem',
      conversationID: `GROUP${room}`,
      payload: { text },
      cloudCustomData: JSON.stringify(speaker),
      isRead: false,
    },
  )
}

/** Tells everybody in a room what happened, such as "SuspendLive". */
export function commandRoom(room: string, description: string, data: object = {}) {
  tell(
    { room },
    {
      ID: newId(),
      type: 'TIMCustomElem',
      conversationID: `GROUP${room}`,
      payload: { description, data: JSON.stringify(data) },
      isRead: false,
    },
  )
}

/** What the backend wrote to each user, the newest first. */
const letters = seeded(() => new Map<string, RoomMessage[]>())
const lettersTo = (userId: string) => letters().get(userId) ?? []

/** Writes to a user as the administrator. */
export function writeTo(userId: string, data: { courseTime: string }) {
  const letter: RoomMessage = {
    ID: newId(),
    type: 'TIMCustomElem',
    conversationID: 'C2Cadministrator',
    payload: { data: JSON.stringify(data) },
    isRead: false,
  }
  letters().set(userId, [letter, ...lettersTo(userId)])
  tell({ user: userId }, letter)
}

/** The conversation with the administrator; there is no other. */
export const lettersIn = (userId: string, conversationID: string) =>
  lettersTo(userId).filter((letter) => letter.conversationID === conversationID)

export function readLetters(userId: string, conversationID: string) {
  for (const letter of lettersIn(userId, conversationID)) letter.isRead = true
}

/** How users present themselves in the rooms. */
export const profiles = seeded(() => new Map<string, object>())
