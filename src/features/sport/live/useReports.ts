import { ref, shallowRef } from 'vue'
import { backendSocket, type SportFrames, type SportLiveStats } from '@/api/track'
import { usePage } from '@/host/pages'
import { openSocket, type Socket } from '@/host/socket'
import { queryStepCounter } from '@/host/stepCounter'
import { wait } from '@/host/wait'
import { StepAccount } from './stepAccount'

type Frame = {
  [Type in keyof SportFrames]: { type: Type; data: SportFrames[Type] }
}[keyof SportFrames]

export interface Reporting {
  /** Ms between two readings of the step counter, and between two reports. */
  readEvery: number
  reportEvery: number
  /** Comes first on a connection. */
  greeting: () => Frame | undefined
  report: (steps: Omit<StepAccount, 'take' | 'skip'>) => Frame
  /** The report with this sum has left the phone, and may arrive. */
  sent?: (sumStep: number) => void
}

function statsIn(frame: unknown) {
  const data = (frame as { data?: unknown } | null)?.data
  return typeof data === 'object' && data ? (data as SportLiveStats) : undefined
}

/** Tells the backend of a workout's steps, and hears its figures in return. */
export function useReports({ readEvery, reportEvery, greeting, report, sent }: Reporting) {
  const { pageInterval } = usePage()
  const steps = new StepAccount()
  /** Missing until the first frame. */
  const lists = shallowRef<SportLiveStats>()
  let socket: Socket | undefined
  let isClosed = false
  let stopReading: (() => void) | undefined
  let stopSending: (() => void) | undefined

  /** In a pause the steps don't count, whatever becomes of the line. */
  let rests = false
  /** The sum that was told last, and the one that the backend has answered. */
  let told = 0
  let heard = 0
  /** Reports since its last answer. */
  let unanswered = 0
  /** The backend's figures stand still: it hears nothing. */
  const isUnheard = ref(false)

  const read = async () => steps.take((await queryStepCounter()).numberOfSteps)
  /** Answers whether there was a line. */
  function send() {
    const { numberOfStepsIos, dataDifference, startTime, endTime } = steps
    const frame = report({ numberOfStepsIos, dataDifference, startTime, endTime })
    const isSent = socket?.send(frame)
    if (!isSent) return false
    told = numberOfStepsIos
    unanswered++
    sent?.(told)
    return true
  }

  /** A line that was cut without a goodbye takes every report, and none arrives. */
  function openAnew() {
    unanswered = 0
    socket?.drop()
  }

  function keepReading() {
    stopReading ??= pageInterval(readEvery, read)
  }
  function start() {
    rests = false
    keepReading()
    stopSending?.()
    stopSending = pageInterval(reportEvery, () => {
      if (unanswered > 2) openAnew()
      else if (send() || !socket) return
      isUnheard.value = true
    })
  }
  function stop() {
    rests = true
    stopReading?.()
    stopSending?.()
    stopReading = stopSending = undefined
  }

  function connect() {
    if (isClosed) return
    socket ??= openSocket(backendSocket, {
      opened() {
        const first = greeting()
        if (first) socket?.send(first)
        if (rests) send()
        else start()
      },
      received(frame) {
        lists.value = statsIn(frame) ?? lists.value
        heard = told
        unanswered = 0
        isUnheard.value = false
      },
    })
  }
  function close() {
    isClosed = true
    stop()
    socket?.close()
  }

  /** Out of turn, so that the steps since the last report are not missing from a record. */
  async function catchUp() {
    await read()
    send()
  }

  /** Reports at once, and answers whether the backend has heard it. A dead line isn't awaited for long. */
  async function beHeard() {
    for (let isSecond = false; !isClosed; isSecond = true) {
      let isSent = false
      for (let left = 25; left; left--) {
        isSent ||= send()
        await wait(100)
        if (isSent && !unanswered) return true
      }
      if (isSecond) break
      openAnew()
    }
    return false
  }

  /** The steps belong to the record, which doesn't wait for them for long. */
  const deliver = async () => heard >= steps.numberOfStepsIos || beHeard()

  return {
    ...{ lists, isUnheard, steps, read, keepReading, start, stop, connect, close },
    ...{ catchUp, beHeard, deliver },
  }
}
