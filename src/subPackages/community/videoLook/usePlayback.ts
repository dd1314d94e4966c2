import { useTimeoutFn } from '@vueuse/core'
import { onMounted, ref, watch, type Ref } from 'vue'
import type VideoPlayer from '@/host/video/VideoPlayer.vue'
import { isRunning, type VideoFeedItem } from './feedItem'

/** In ms. */
const delays = {
  start: 80,
  /** A video that is returned to sooner goes on where it was. */
  rewind: 500,
  unmute: 200,
  /** A second tap within it takes the first back. */
  tap: 200,
}

/** A wait that ends with the cell. Starting it again takes the place of the pending one. */
const useDelay = (ms: number, run: () => void) => useTimeoutFn(run, ms, { immediate: false })

/** Makes a cell's player do what the state of its item says. */
export function usePlayback(
  item: VideoFeedItem,
  player: Readonly<Ref<InstanceType<typeof VideoPlayer> | null>>,
) {
  const time = ref(0)
  const duration = ref(0)
  const failed = ref(false)

  function play() {
    failed.value = false
    player.value?.play()
  }
  function backToStart() {
    player.value?.pause()
    seek(0)
  }
  function seek(second: number) {
    time.value = second
    player.value?.seek(second)
  }

  const { after = 0, lasts = 0 } = item.warmUp ?? {}
  const coolDown = useDelay(lasts, backToStart)
  const warmUp = useDelay(after, () => {
    play()
    coolDown.start()
  })
  const start = useDelay(delays.start, play)
  const rewind = useDelay(delays.rewind, backToStart)
  const unmute = useDelay(delays.unmute, () => (item.isplay = false))

  const commands = {
    play: start.start,
    continue: play,
    pause: () => player.value?.pause(),
    stop: rewind.start,
  }
  function obey() {
    for (const delay of [warmUp, coolDown, start, rewind, unmute]) delay.stop()
    commands[item.state]()
  }
  watch(() => item.state, obey)
  onMounted(() => {
    obey()
    if (item.warmUp && !isRunning(item)) warmUp.start()
    item.warmUp = undefined
  })

  function timeupdate(currentTime: number, length: number) {
    if (!isRunning(item)) return
    time.value = currentTime
    duration.value = length
    if (item.isplay && !unmute.isPending.value) unmute.start()
    if (currentTime > 0) item.playIng = true
  }

  const toggle = useDelay(delays.tap, () => {
    // A swipe may have come between.
    if (item.state === 'stop') return
    item.isShow = isRunning(item)
    item.state = item.isShow ? 'pause' : 'continue'
  })
  const tapVideoHover = () => (toggle.isPending.value ? toggle.stop() : toggle.start())

  function fail() {
    failed.value = true
    if (isRunning(item)) item.state = 'pause'
  }

  return { time, duration, failed, seek, timeupdate, tapVideoHover, fail }
}
