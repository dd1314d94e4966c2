import { computed, reactive, shallowRef, watch } from 'vue'
import { leavesPhone } from '../device'
import { onFailure } from '../failure'
import { openCamera, openMicrophone, type Capture } from './capture'

/** Keeps open what `wanted` names, also when the wish changes while the device still starts. */
function hold<Wish>(wanted: () => Wish | false, open: (wish: Wish) => Promise<Capture>) {
  const capture = shallowRef<Capture>()
  const failed = shallowRef(false)
  watch(
    wanted,
    async (wish, _, onEnd) => {
      if (wish === false) return
      let isWanted = true
      onEnd(() => {
        isWanted = failed.value = false
        capture.value?.close()
        capture.value = undefined
      })
      const opened = await open(wish).catch(onFailure(() => void (failed.value ||= isWanted)))
      if (!isWanted) opened?.close()
      else if (opened) capture.value = opened
    },
    { flush: 'sync' },
  )
  return { capture, failed }
}

/**
 * The user's side of a two-way stream; `<PlayAndPush>` shows it. It opens camera and microphone only
 * between `initPusher` and `destroyPusher`, and ends with the component that made it.
 *
 * No browser can push to a stream's address: what would be sent is noted as leaving the phone.
 */
export function usePusher() {
  const state = reactive({
    isReady: false,
    url: '',
    wantsCamera: false,
    isFront: true,
    /** The picture that stands in for the camera. */
    still: '',
    wantsMicrophone: false,
    isVideoPaused: false,
    isAudioPaused: false,
  })
  const set = (change: Partial<typeof state>) => void Object.assign(state, change)

  const facing = () => (state.isFront ? 'front' : 'back')
  const camera = hold(
    () => state.isReady && state.wantsCamera && facing(),
    (side) => openCamera(side === 'front'),
  )
  const microphone = hold(() => state.isReady && state.wantsMicrophone, openMicrophone)

  const pushed = computed(() => {
    if (!state.isReady || !state.url) return undefined
    const picture = state.still ? 'still' : camera.capture.value && facing()
    return {
      // The query holds the stream's secret.
      to: state.url.split('?')[0],
      picture: (!state.isVideoPaused && picture) || 'none',
      sound: Boolean(microphone.capture.value) && !state.isAudioPaused,
    }
  })
  watch(
    () => JSON.stringify(pushed.value),
    () => leavesPhone('livePush', pushed.value ?? 'ended'),
    { flush: 'sync' },
  )

  return {
    /** The user's own picture. */
    preview: computed(() => state.still || camera.capture.value?.sight),
    isMirrored: computed(() => state.isFront),
    cameraFailed: camera.failed,
    microphoneFailed: microphone.failed,
    pushed,

    initPusher: () => set({ isReady: true }),
    destroyPusher: () => set({ isReady: false }),
    startPush: (url: string) => set({ url }),
    stopPush: () => set({ url: '' }),
    startCamera: (isFront: boolean) => set({ isFront, wantsCamera: true }),
    stopCamera: () => set({ wantsCamera: false }),
    switchCamera: (isFront: boolean) => set({ isFront }),
    startVirtualCamera: (img: string) => set({ still: img }),
    stopVirtualCamera: () => set({ still: '' }),
    startMicrophone: () => set({ wantsMicrophone: true }),
    stopMicrophone: () => set({ wantsMicrophone: false }),
    pausePusherVideo: () => set({ isVideoPaused: true }),
    resumePusherVideo: () => set({ isVideoPaused: false }),
    pausePusherAudio: () => set({ isAudioPaused: true }),
    resumePusherAudio: () => set({ isAudioPaused: false }),
  }
}

export type Pusher = ReturnType<typeof usePusher>
