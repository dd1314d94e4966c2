import { pic } from '@/settings'
import { backing } from '../backing'
import { failAs, Failure } from '../failure'
import { openMicrophones } from '../microphone'
import { requestPermissions } from '../permissions'

/** A camera or a microphone that is open. */
export interface Capture {
  /** What a camera sees: its stream, or the address of a drawn picture. */
  sight?: MediaStream | string
  close: () => void
}

const drawn = (isFront: boolean): Capture => ({
  sight: pic(isFront ? 'phone/camera/training.jpg' : 'phone/camera/room.jpg'),
  close() {},
})

async function need(permission: 'camera' | 'record') {
  const { granted } = await requestPermissions([permission])
  if (!granted.length) throw new Failure('unavailable', `The user has refused "${permission}"`)
}

async function fromBrowser(wanted: MediaStreamConstraints): Promise<Capture> {
  // Where the connection isn't secure, there are no devices.
  const stream = await navigator.mediaDevices?.getUserMedia(wanted).catch(failAs('unavailable'))
  if (!stream) throw new Failure('unavailable', 'The browser offers no camera and no microphone')
  return { sight: stream, close: () => stream.getTracks().forEach((track) => track.stop()) }
}

/** Both ask for their permission, and fail as `unavailable`. */
export const { openCamera, openMicrophone } = backing({
  simulated: {
    openCamera: (isFront: boolean) => need('camera').then(() => drawn(isFront)),
    async openMicrophone(): Promise<Capture> {
      await need('record')
      const microphone = {}
      openMicrophones.add(microphone)
      return { close: () => void openMicrophones.delete(microphone) }
    },
  },
  real: {
    openCamera: (isFront) =>
      fromBrowser({ video: { facingMode: isFront ? 'user' : 'environment' } }),
    openMicrophone: () => fromBrowser({ audio: { echoCancellation: true } }),
  },
})
