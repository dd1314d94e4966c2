import { promiseTimeout } from '@vueuse/core'
import { reactive, shallowRef } from 'vue'
import {
  onlineEnter,
  onlineLeave,
  onlineRoom,
  onlineStart,
  type OnlineClassRoom,
} from '@/api/order'
import { oneAtATime } from '@/common/oneAtATime'
import { tellFailure } from '@/composables/useSubmit'
import { keepTrying } from '@/config/keepTrying'
import { downloadFile } from '@/host/download'
import { ignoreFailure } from '@/host/failure'
import type { Pusher } from '@/host/video/pusher'
import { pic } from '@/settings'

/** Who is in the room has asked nothing, and reads nothing of a busy backend. */
const quietly = { custom: { toast: false, catch: true } }

const states = { finished: 25, paused: 26, inClass: 27 }

/** Ms for which an answer holds once the lesson's time is over. */
const grace = 60_000

interface Presence {
  start: () => void
  stop: () => void
}

/** The user's part in an online lesson: its room, what is played and pushed, and its time. */
export function lessonOf(orderNumber: string, pusher: Pusher, presence: Presence) {
  const room = shallowRef<OnlineClassRoom>()
  const flags = reactive({
    isPlay: false,
    isFinsh: false,
    evalShow: false,
    isCamera: true,
    isVoice: true,
    isFront: true,
    /** The backend has let the user in. Nothing is played, filmed or heard before. */
    hasEntered: false,
    /** The room's record or the entry didn't arrive. */
    hasFailed: false,
  })
  let isHidden = false
  /** By the coach: the user is neither seen nor heard. */
  let isPaused = false
  let hasLeft = false

  /** Counts the lesson's turns: a reply from before the last one must not undo it. */
  let turn = 0
  function noteTurn() {
    const noted = turn
    return () => noted === turn
  }

  // The time

  const countdown = reactive({ time: 0, runs: false })
  let endsAt = 0
  /** When the backend last told how the lesson stands. */
  let heardAt = 0

  function keep(record: OnlineClassRoom) {
    room.value = record
    countdown.time = record.timeRemainingSeconds * 1000
    heardAt = Date.now()
    endsAt = heardAt + countdown.time
    if (flags.hasEntered) pusher.initPusher()
  }

  function count(runs: boolean) {
    if (runs === countdown.runs) return
    Object.assign(countdown, { runs, time: Math.max(endsAt - Date.now(), 0) })
  }

  // Entering and leaving

  let questions = 0
  let latest: Promise<OnlineClassRoom | undefined>

  /**
   * Asks until there is an answer, or the lesson has taken another turn: else the user would go on
   * waiting for a lesson that has begun. A newer question answers for those before it.
   */
  function readRoom() {
    const isCurrent = noteTurn()
    const question = ++questions
    const isLatest = () => question === questions

    async function read() {
      const record = await keepTrying(async () => {
        if (!isCurrent() || !isLatest()) return undefined
        return onlineRoom({ orderNumber }, room.value && quietly).catch((error) => {
          flags.hasFailed ||= !room.value
          throw error
        })
      }).catch(ignoreFailure)
      if (!isLatest()) return isCurrent() ? latest : undefined
      if (!record || !isCurrent()) return undefined
      if (!room.value) flags.hasFailed = false
      keep(record)
      return record
    }
    return (latest = read())
  }

  /**
   * A lesson lasts until the coach ends it. Who hasn't heard of it lately is neither seen nor heard past
   * its time, until there is an answer.
   */
  function restPastTime() {
    if (Date.now() > Math.max(endsAt, heardAt + grace)) pusher.destroyPusher()
  }

  async function enterRoom() {
    restPastTime()
    const record = await readRoom()
    if (record) takeState(record.state)
  }

  const ask = oneAtATime(enterRoom)

  function checkTime() {
    if (!room.value || flags.isFinsh || Date.now() < endsAt - grace) return
    restPastTime()
    void ask()
  }

  /** The state stands for the coach's last command, which the phone may have missed. */
  function takeState(state: number) {
    if (state === states.finished) {
      if (!flags.isFinsh) finish()
    } else if (!flags.hasEntered) {
      if (state === states.inClass || state === states.paused)
        flags.isPlay = state === states.inClass
    } else if (state === states.inClass && !flags.isPlay) {
      turn++
      flags.isPlay = true
      void takePart()
    } else if (state === states.paused && flags.isPlay) pause()
  }

  /** A leave that overtook the entry would leave the user in the room for good. */
  let entry: Promise<unknown> = Promise.resolve()

  async function enter() {
    if (hasLeft) return
    flags.hasFailed = false
    const isCurrent = noteTurn()
    const isIn = await (entry = succeeds(onlineEnter({ orderNumber })))
    flags.hasFailed = !isIn
    if (!isIn || hasLeft) return
    flags.hasEntered = true
    pusher.initPusher()
    if (flags.isPlay) count(true)
    if (flags.isFinsh || (!isCurrent() && !flags.isPlay)) return
    if (room.value!.state !== states.paused) startPreview()
    void startPublish()
  }

  async function leave() {
    hasLeft = true
    turn++
    pusher.destroyPusher()
    presence.stop()
    await entry
    await onlineLeave({ orderNumber }).catch(ignoreFailure)
  }

  // Pushing

  function startPreview() {
    if (flags.isCamera) pusher.startCamera(flags.isFront)
  }

  async function startPublish() {
    if (!flags.hasEntered || flags.isFinsh) return
    const isCurrent = noteTurn()
    // Else the coach would neither see nor hear the user, who takes part as if they did.
    const isStarted = await keepTrying(async () => {
      if (isCurrent()) await onlineStart({ orderNumber })
      return true
    }).catch(ignoreFailure)
    if (!isStarted || !isCurrent()) return
    pusher.startPush(room.value!.pushUrl)
    presence.start()
  }

  function stopPublish() {
    pusher.stopPush()
    rest()
  }

  function hide() {
    isHidden = true
    pusher.pausePusherVideo()
  }

  function show() {
    isHidden = false
    if (!isPaused) pusher.resumePusherVideo()
    return enterRoom()
  }

  // The coach's turns

  function rest() {
    turn++
    count(false)
    flags.isPlay = false
    presence.stop()
  }

  function pause() {
    isPaused = true
    pusher.pausePusherVideo()
    pusher.pausePusherAudio()
    rest()
  }

  async function goOn() {
    turn++
    flags.isPlay = true
    if (await readRoom()) await takePart()
  }

  async function takePart() {
    const isCurrent = noteTurn()
    isPaused = false
    // Whoever has the page out of sight doesn't expect to be seen.
    if (!isHidden) pusher.resumePusherVideo()
    void startPublish()
    pusher.resumePusherAudio()
    startPreview()
    await promiseTimeout(100)
    if (isCurrent()) count(true)
  }

  function finish() {
    flags.isFinsh = flags.evalShow = true
    stopPublish()
    pusher.stopCamera()
    pusher.stopMicrophone()
  }

  // The user's switches

  let still: string | undefined

  async function closeCamara() {
    pusher.stopCamera()
    flags.isCamera = false
    still ??= await downloadFile(pic('empty/carm.png')).catch(ignoreFailure)
    if (still && !flags.isCamera) pusher.startVirtualCamera(still)
  }

  function openCamera() {
    pusher.stopVirtualCamera()
    flags.isCamera = true
    startPreview()
    void startPublish()
  }

  function switchCamera() {
    flags.isFront = !flags.isFront
    pusher.switchCamera(flags.isFront)
  }

  function closeVoice() {
    pusher.stopMicrophone()
    pusher.pausePusherAudio()
    flags.isVoice = false
  }

  function openVoice() {
    if (!flags.isFinsh) pusher.startMicrophone()
    if (!isPaused) pusher.resumePusherAudio()
    flags.isVoice = true
  }

  return {
    ...{ room, flags, countdown },
    ...{ enterRoom, checkTime, enter, leave, hide, show },
    ...{ startPreview, pause, goOn, finish },
    ...{ closeCamara, openCamera, switchCamera, closeVoice, openVoice },
  }
}

export type Lesson = ReturnType<typeof lessonOf>

const succeeds = (call: Promise<unknown>) => call.then(() => true, tellFailure)
