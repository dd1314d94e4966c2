import { shallowRef } from 'vue'
import { globalData } from '@/common/globalData'
import { userId } from '@/common/profile'
import type { RoomMessage } from '@/host/chatRooms'
import { onFailure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { onUnload, usePage } from '@/host/pages'
import { getStored } from '@/host/storage'
import { countLineStr } from './countLineStr'
import { takeMessage, type CommandTable, type LiveChatLine } from './messages'

export interface ShownLine extends LiveChatLine {
  /** Its place in the list, which only grows. */
  id: number
  /** The width of nickname and text, in Chinese characters. */
  strW: number
}

/** Tells later whether the room has heard the user say this from now on. */
export type ListenFor = (text: string) => () => Promise<boolean>

/**
 * A page's ear in one chat room: `if (await login()) await join(groupId)`. It ends with the page.
 * `onBack`: the line was cut and stands again, and what the room was told meanwhile is lost.
 */
export function useRoomChat(commands: CommandTable, { onBack }: { onBack: () => void }) {
  const { _tim } = globalData
  const { isOpen } = usePage()

  const messageList = shallowRef<ShownLine[]>([])

  function updateMessageList(line: LiveChatLine) {
    const strW = countLineStr(line.userNickname + line.text)
    messageList.value = [...messageList.value, { ...line, strW, id: messageList.value.length }]
  }

  const listenFor: ListenFor = (text) => {
    const from = messageList.value.length
    const isMine = (line: LiveChatLine) => line.userId === userId() && line.text === text
    return async () => messageList.value.slice(from).some(isMine)
  }

  let room = ''
  function onReceiveMessage({ data }: { data: RoomMessage[] }) {
    for (const message of data) takeMessage(message, room, { onLine: updateMessageList, commands })
  }

  let appLoggedIn = () => {}
  onUnload(() => {
    _tim.off('MESSAGE_RECEIVED', onReceiveMessage)
    _tim.off('SDK_READY', appLoggedIn)
    _tim.off('LINE_BACK', onBack)
  })

  /** False: the service didn't let the user in, or the page has closed meanwhile. */
  async function login() {
    // A link may open the page before the launch has fetched the first signature.
    if (!getStored('userSig'))
      await new Promise<void>((resolve) => _tim.on('SDK_READY', (appLoggedIn = () => resolve())))
    return _tim.login({ userID: userId(), userSig: getStored('userSig') }).then(
      isOpen,
      onFailure(() => false),
    )
  }

  async function join(groupId: string) {
    if (!isOpen()) return
    room = groupId
    _tim.on('MESSAGE_RECEIVED', onReceiveMessage)
    _tim.on('LINE_BACK', onBack)
    await _tim
      .joinGroup({ groupID: groupId, type: 'AVChatRoom' })
      .catch(onFailure((failure) => failure && isOpen() && toast(failure.message)))
  }

  return { messageList, updateMessageList, listenFor, login, join }
}
