import { whenever } from '@vueuse/core'
import { ref } from 'vue'
import { globalData } from '@/common/globalData'
import { onLoginChange } from '@/config/login'
import { usePresence } from '@/features/live/room/usePresence'
import { useRoomChat } from '@/features/live/room/useRoomChat'
import { keepScreenOn } from '@/host/background'
import { onLineBack } from '@/host/lineBack'
import { toast } from '@/host/overlays'
import { onHide, onReady, onShow, onUnload, usePage } from '@/host/pages'
import { usePusher } from '@/host/video/pusher'
import { classroomCommands, type Screen } from './commands'
import { lessonOf } from './lesson'

/** How often, and how many ms apart, a room without a chat is read again. */
const rereading = { times: 3, pause: 2000 }

/** Ties the lesson to its page, its chat room and the phone. */
export function useClassroom(orderNumber: string, screen: Screen) {
  const { pageTimer, pageInterval, isOpen } = usePage()

  const pusher = usePusher()
  const presence = usePresence('onlineUserLiveInfo', 5000, (): object => ({
    serviceId: orderNumber,
    userId: lesson.room.value?.userId,
  }))
  const lesson = lessonOf(orderNumber, pusher, presence)
  const { room } = lesson
  whenever(pusher.microphoneFailed, () => toast('无法使用麦克风，教练听不到你的声音'))

  const isPermitted = ref(false)
  whenever(() => isPermitted.value && Boolean(room.value), lesson.enter)

  const retry = () => (room.value ? lesson.enter() : lesson.enterRoom())

  /** After a loss: what couldn't be entered is entered, and what the coach did meanwhile is done. */
  const catchUp = () => (lesson.flags.hasFailed ? retry() : lesson.enterRoom())

  const { messageList, say } = useRoomChat({
    groupId: () => room.value?.groupId,
    commands: classroomCommands(lesson, screen),
    catchUp: () => void catchUp(),
  })

  /** The question that the page asked as it was shown. */
  let asked: Promise<void> | undefined

  function getRoomId(triesLeft: number) {
    if (!triesLeft) return
    pageTimer(rereading.pause, async () => {
      // Its answer may be slow. A newer question would only take its place.
      await asked
      if (!isOpen() || room.value?.groupId) return
      await lesson.enterRoom()
      getRoomId(triesLeft - 1)
    })
  }

  // A link may name no order.
  if (orderNumber) {
    onShow(() => void (asked = lesson.show()))
    onLineBack(catchUp)
    pageInterval(20_000, lesson.checkTime)
    onReady(lesson.openVoice)
    whenever(globalData._tim.isReady, () => getRoomId(rereading.times), { immediate: true })
    onHide(lesson.hide)
    onUnload(lesson.leave)
    onUnload(keepScreenOn())
    // The page may stay for a while, below the notice of a ban.
    onLoginChange(pusher.destroyPusher)
  }

  return { lesson, pusher, isPermitted, messageList, say, retry }
}
