import { whenever } from '@vueuse/core'
import { computed, reactive, shallowRef } from 'vue'
import {
  getAdmin,
  getCourse,
  getPerson,
  leaveUser,
  liveInfo,
  liveUser,
  type LiveRoomState,
} from '@/api/live'
import { globalData } from '@/common/globalData'
import { userId } from '@/common/profile'
import { choiceIn } from '@/common/query'
import { useReply } from '@/composables/useReply'
import type { CommandTable, LiveRoomCommand } from '@/features/live/room/messages'
import type { Notice } from '@/features/live/room/notices'
import type { Following } from '@/features/live/useFollowCoach'
import { usePresence } from '@/features/live/room/usePresence'
import { useRoomChat } from '@/features/live/room/useRoomChat'
import { failureOf, ignoreFailure, isFinalRefusal } from '@/host/failure'
import { onHide, onLoad, onShow, onUnload, usePage, type QueryOf } from '@/host/pages'
import { roomCommands, type RoomState } from './commands'

interface Screen {
  notify: (notice: Notice) => void
  leave: () => void
}

/** The user's visit of a class: entering, what the backend and the chat room tell, and leaving. */
export function useLiveRoom(info: QueryOf<'subPackages/live/living/living'>, screen: Screen) {
  const { liveId = '', groupId = '' } = info
  const { pageTimer, isOpen } = usePage()

  const room = reactive<RoomState>({
    isAdmin: false,
    waitBln: info.status === '3',
    closeBln: info.status === '4',
    courseBln: false,
    isStopped: false,
  })

  const { reply: audience, ask: getPersonList } = useReply(() => getPerson({ params: { liveId } }))
  const { reply: courseItem, ask: askCourse } = useReply(() => getCourse({ liveId }))

  /** Numbers questions and what is told: an earlier question's reply doesn't undo what came since. */
  let lastAsked = 0
  let lastTold = 0
  let lastFollowed = 0

  const followMark = choiceIn(info.isFollow, ['1', 'true', '0', 'false'])
  const shownFollowing = shallowRef<Following | undefined>(
    followMark && { isFollow: ['1', 'true'].includes(followMark) },
  )
  const following = computed({
    get: () => shownFollowing.value,
    set(changed) {
      lastFollowed = ++lastAsked
      shownFollowing.value = changed
    },
  })

  async function read(ask: () => Promise<LiveRoomState | false>) {
    const asked = ++lastAsked
    const state = await ask()
    if (!state || !isOpen()) return
    void getPersonList()
    room.closeBln ||= state.status === 4
    if (asked > lastFollowed) shownFollowing.value = state
    if (asked < lastTold) return
    lastTold = asked
    room.waitBln = state.status === 3
  }

  const countedTurn = (act: CommandTable[string]) => (command: LiveRoomCommand) => {
    lastTold = ++lastAsked
    act(command)
  }

  async function askAdmin() {
    const admin = await getAdmin({ liveId }).catch(ignoreFailure)
    room.isAdmin ||= admin?.userId === userId()
  }

  const readState = () => read(() => liveInfo({ params: { liveId } })).catch(ignoreFailure)

  async function updateData() {
    void askAdmin()
    void askCourse()
    await readState()
  }

  // A leave that overtook an entry, or the other way round, would leave the backend wrong for good.
  let lastStep: Promise<unknown> = Promise.resolve()
  function inTurn<Reply>(send: () => Promise<Reply>) {
    const step = lastStep.then(send)
    lastStep = step.catch(ignoreFailure)
    return step
  }

  const enter = () => read(() => inTurn(() => liveUser({ liveId }, { custom: { catch: true } })))

  let isHidden = false
  let stay = () => {}

  /** Whoever is refused leaves. Without an answer the phone asks again. */
  async function enterOrLeave() {
    if (isHidden) return
    try {
      await enter()
      stay()
    } catch (error) {
      const isRefused = isFinalRefusal(failureOf(error))
      // The opening enters twice: two refusals lead back one page.
      stay()
      stay = isRefused ? pageTimer(2000, screen.leave) : pageTimer(3000, enterOrLeave)
    }
  }

  function getData() {
    void askAdmin()
    void askCourse()
    return enterOrLeave()
  }

  const commands = roomCommands(room, {
    ...screen,
    getPersonList,
    addLine: (line) => chat.updateMessageList(line),
  })
  const chat = useRoomChat({
    groupId: () => groupId,
    commands: {
      ...commands,
      SuspendLive: countedTurn(commands.SuspendLive),
      ContinueLive: countedTurn(commands.ContinueLive),
    },
    // After a loss the backend may have counted the viewer out.
    catchUp: (isBack) => void (isBack ? enterOrLeave() : readState()),
  })
  const presence = usePresence('watchLiveUserStatus', 2000, () => ({
    liveId,
    userId: userId(),
    status: 1,
  }))

  const tellLeft = () => inTurn(() => leaveUser({ liveId })).catch(ignoreFailure)

  // A link may name no class.
  if (liveId) {
    onLoad(() => Promise.all([updateData(), getData()]))
    whenever(globalData._tim.isReady, presence.start, { immediate: true, once: true })
    onShow(() => {
      isHidden = false
      return getData()
    })
    onHide(() => {
      isHidden = true
      return tellLeft()
    })
    onUnload(tellLeft)
  } else room.closeBln = true

  const { messageList, say } = chat
  return { room, following, audience, courseItem, messageList, say }
}
