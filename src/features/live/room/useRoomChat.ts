import { until, whenever } from '@vueuse/core'
import { shallowRef } from 'vue'
import type { Once } from '@/api/endpoint'
import { getUserR } from '@/api/live'
import { globalData } from '@/common/globalData'
import { storedUser, userId } from '@/common/profile'
import { keepTrying } from '@/config/keepTrying'
import type { RoomMessage } from '@/host/chatRooms'
import { answered, failureIn, ignoreFailure } from '@/host/failure'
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

/** Has the backend put the user's line into the room, by `send`, and sees to it that they read it there. */
export type Say = (text: string, send: (once: Once<void>) => Promise<unknown>) => Promise<void>

/** Ms that the room may take to tell a line that the backend has taken. */
const patience = 1000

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

  /** Lines of the user's that stand there although the room hasn't told them. It may do so yet. */
  const untold = new Set<string>()

  function onLine(line: LiveChatLine) {
    if (line.userId !== userId() || !untold.delete(line.text)) updateMessageList(line)
  }

  const say: Say = async (text, send) => {
    const from = messageList.value.length
    const isMine = (line: LiveChatLine) => line.userId === userId() && line.text === text
    const isThere = () => messageList.value.slice(from).some(isMine)
    untold.delete(text)
    let isGivenUp = false
    // The room tells nothing twice, so a line that the backend had all the same may be missing for good.
    // Only who has read it there and writes it again wants a second one.
    const whatBecame = async () => isThere() !== isGivenUp
    await send({ whatBecame }).catch((error) => {
      isGivenUp = true
      throw error
    })
    showTaken(text, isThere).catch(ignoreFailure)
  }

  /** The backend may be heard again before the phone is back in the room, which told the line meanwhile. */
  async function showTaken(text: string, isThere: () => boolean) {
    await until(isThere).toBe(true, { timeout: patience })
    if (isThere() || !isOpen()) return
    const info = await keepTrying(() => getUserR().then(answered))
    if (isThere()) return
    untold.add(text)
    const userNickname = storedUser().nickName ?? ''
    updateMessageList({ userId: userId(), userNickname, userLevel: info?.level ?? 0, text })
  }

  function onReceiveMessage({ data }: { data: RoomMessage[] }) {
    const listener = { onLine, commands }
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

  return { messageList, updateMessageList, say }
}
