import { reactive, ref } from 'vue'
import {
  getAdmin,
  getCourse,
  getPerson,
  leaveUser,
  liveInfo,
  liveUser,
  type LiveRoomState,
} from '@/api/live'
import { userId } from '@/common/profile'
import { choiceIn } from '@/common/query'
import { useReply } from '@/composables/useReply'
import { tellFailure } from '@/composables/useSubmit'
import type { Notice } from '@/features/live/room/notices'
import { usePresence } from '@/features/live/room/usePresence'
import { useRoomChat } from '@/features/live/room/useRoomChat'
import { ignoreFailure } from '@/host/failure'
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

  const followMark = choiceIn(info.isFollow, ['1', 'true', '0', 'false'])
  const isFollow = ref(followMark && ['1', 'true'].includes(followMark))

  const { reply: audience, ask: getPersonList } = useReply(() => getPerson({ params: { liveId } }))
  const { reply: courseItem, ask: askCourse } = useReply(() => getCourse({ liveId }))

  function apply(state: LiveRoomState) {
    if (!isOpen()) return
    void getPersonList()
    room.waitBln ||= state.status === 3
    room.closeBln ||= state.status === 4
    isFollow.value = Boolean(state.isFollow)
  }

  async function askAdmin() {
    const admin = await getAdmin({ liveId }).catch(ignoreFailure)
    room.isAdmin ||= admin?.userId === userId()
  }

  async function updateData() {
    void askAdmin()
    void askCourse()
    const state = await liveInfo({ params: { liveId } }).catch(ignoreFailure)
    if (state) apply(state)
  }

  // A leave that overtook an entry, or the other way round, would leave the backend wrong for good.
  let lastStep: Promise<unknown> = Promise.resolve()
  function inTurn<Reply>(send: () => Promise<Reply>) {
    const step = lastStep.then(send)
    lastStep = step.catch(ignoreFailure)
    return step
  }

  let stay = () => {}

  async function getData() {
    void askAdmin()
    void askCourse()
    const entry = inTurn(() => liveUser({ liveId }, { custom: { catch: true } }))
    const userLive = await entry.catch(tellFailure)
    if (userLive) return apply(userLive)
    // The opening enters twice: two refusals lead back one page.
    stay()
    stay = pageTimer(2000, screen.leave)
  }

  const chat = useRoomChat(
    roomCommands(room, {
      ...screen,
      getPersonList,
      addLine: (line) => chat.updateMessageList(line),
    }),
  )
  const presence = usePresence('watchLiveUserStatus', 2000, () => ({
    liveId,
    userId: userId(),
    status: 1,
  }))

  async function initTim() {
    if (!(await chat.login())) return
    presence.start()
    await chat.join(groupId)
  }

  const tellLeft = () => inTurn(() => leaveUser({ liveId })).catch(ignoreFailure)

  // A link may name no class.
  if (liveId) {
    onLoad(() => Promise.all([updateData(), getData(), initTim()]))
    onShow(getData)
    onHide(tellLeft)
    onUnload(tellLeft)
  } else room.closeBln = true

  return { room, isFollow, audience, courseItem, messageList: chat.messageList, updateData }
}
