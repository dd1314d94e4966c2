import { backing } from './backing'
import { failAs, Failure, ignoreFailure, onFailure } from './failure'
import { keepFile } from './files'
import { openMicrophones, type OpenMicrophone } from './microphone'
import { isAuthorized } from './permissions'
import { toWav, type WavFormat } from './recorder/wav'

let tone: { context: AudioContext; stream: MediaStream } | undefined

/** Stands in for a microphone where this machine has none. */
function softTone() {
  if (!tone) {
    const context = new AudioContext()
    const sound = new OscillatorNode(context, { frequency: 220 })
    const output = new MediaStreamAudioDestinationNode(context)
    sound.connect(new GainNode(context, { gain: 0.05 })).connect(output)
    sound.start()
    tone = { context, stream: output.stream }
  }
  // Silent until the first tap on the screen: a browser's rule.
  void tone.context.resume()
  return tone.stream.clone()
}

const openMicrophone = async () => navigator.mediaDevices.getUserMedia({ audio: true })
const hear = () => openMicrophone().catch(failAs('unavailable'))

const listen = backing({ simulated: () => hear().catch(onFailure(softTone)), real: hear })

/** Records until the answered function is called, which answers the sound. */
async function record(microphone: OpenMicrophone) {
  if (!isAuthorized('record'))
    throw new Failure('unavailable', 'The app may not use the microphone')
  const stream = await listen()
  const recorder = new MediaRecorder(stream)
  const chunks: Blob[] = []
  recorder.ondataavailable = ({ data }) => void chunks.push(data)
  const ended = new Promise((resolve) => (recorder.onstop = resolve))
  recorder.start()
  openMicrophones.add(microphone)
  return async () => {
    if (recorder.state !== 'inactive') recorder.stop()
    await ended
    stream.getTracks().forEach((track) => track.stop())
    openMicrophones.delete(microphone)
    return new Blob(chunks, { type: recorder.mimeType })
  }
}

/** Some browsers have no recorder at all. */
export const hasRecorder = () => 'MediaRecorder' in globalThis

export interface Clip {
  path: string
  /** In ms. */
  duration: number
}

/**
 * Records a voice message. Resolves when the microphone is open and rejects when it can't be;
 * `clip` follows once `stop` was called or the limit, in ms, is reached.
 */
export async function recordClip({ limit = 60_000 } = {}) {
  const end = await record({})
  const start = Date.now()
  let stop = () => undefined as void
  const stopped = new Promise<void>((resolve) => (stop = resolve))
  const timer = setTimeout(stop, limit)
  const clip = stopped.then(async (): Promise<Clip> => {
    clearTimeout(timer)
    const duration = Date.now() - start
    return { path: keepFile(await end(), '.aac'), duration }
  })
  return { stop, clip }
}

/** Records for as long as it takes, as uncompressed sound. `stop` answers the file's path. */
export async function recordSound({ notice, ...format }: WavFormat & OpenMicrophone) {
  const end = await record({ notice })
  async function stop() {
    const sound = await end()
    const wav = await toWav(sound, format).catch(ignoreFailure)
    // Too long for this machine to unpack: better as it came than lost.
    return wav ? keepFile(wav, '.wav') : keepFile(sound, '.webm')
  }
  return { stop }
}
