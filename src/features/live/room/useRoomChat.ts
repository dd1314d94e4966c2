import { whenever } from '@vueuse/core'
import { shallowRef } from 'vue'
import { globalData } from '@/common/globalData'
import { userId } from '@/common/profile'
import type { RoomMessage } from '@/host/chatRooms'
import { failureIn, ignoreFailure } from '@/host/failure'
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

interface Ear {
  /** Undefined until it is known. */
  groupId: () => string | undefined
  commands: CommandTable
  /** What the room was told until now is lost. `isBack`: the line was cut since the last time. */
  catchUp: (isBack: boolean) => void
}

/** A page's ear in one chat room, as soon as there is a line and after every loss of it. */
export function useRoomChat({ groupId, commands, catchUp }: Ear) {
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

  function onReceiveMessage({ data }: { data: RoomMessage[] }) {
    const listener = { onLine: updateMessageList, commands }
    for (const message of data) takeMessage(message, groupId() ?? '', listener)
  }
  _tim.on('MESSAGE_RECEIVED', onReceiveMessage)
  onUnload(() => _tim.off('MESSAGE_RECEIVED', onReceiveMessage))

  let isBack = false
  async function join(groupID: string) {
    try {
      await _tim.joinGroup({ groupID, type: 'AVChatRoom' })
    } catch (error) {
      const failure = failureIn(error)
      // The next line brings another try.
      if (failure?.kind !== 'refused') return
      if (isOpen()) toast(failure.message)
    }
    if (isOpen()) catchUp(isBack)
    isBack = true
  }
  whenever(() => isOpen() && _tim.isReady() && groupId(), join, { immediate: true })

  // The launch does so too, but may have given up.
  const userSig = getStored('userSig')
  if (userSig) _tim.login({ userID: userId(), userSig }).catch(ignoreFailure)

  return { messageList, updateMessageList, listenFor }
}
