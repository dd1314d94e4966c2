import { backing } from './backing'
import { failAs, Failure, ignoreFailure, onFailure } from './failure'
import { keepFile } from './files'
import { openMicrophones, type OpenMicrophone } from './microphone'
import { isAuthorized } from './permissions'
import { toSamples, wavHeader, type WavFormat } from './recorder/wav'
import { wait } from './wait'

let tone: { context: AudioContext; stream: MediaStream } | undefined

/** Stands in for a microphone where this machine has none. */
function softTone() {
  if (!tone) {
    const context = new AudioContext()
    const sound = new OscillatorNode(context, { frequency: 220 })
    const output = new MediaStreamAudioDestinationNode(context)
    sound.connect(new GainNode(context, { gain: 0.05 })).connect(output)
    sound.start()
    // Before the first tap on the screen, a browser lets nothing sound.
    addEventListener('click', () => context.resume(), { once: true, capture: true })
    tone = { context, stream: output.stream }
  }
  return tone.stream.clone()
}

const openMicrophone = async () => navigator.mediaDevices.getUserMedia({ audio: true })
const hear = () => openMicrophone().catch(failAs('unavailable'))

const listen = backing({ simulated: () => hear().catch(onFailure(softTone)), real: hear })

/** Opens the microphone until the answered stream is closed. */
async function openStream(microphone: OpenMicrophone) {
  if (!isAuthorized('record'))
    throw new Failure('unavailable', 'The app may not use the microphone')
  const stream = await listen()
  openMicrophones.add(microphone)
  /** The system has taken the microphone away, as for a call or with the permission. */
  const lost = new Promise<unknown>((resolve) => (stream.getTracks()[0].onended = resolve))
  function close() {
    stream.getTracks().forEach((track) => track.stop())
    openMicrophones.delete(microphone)
  }
  return { stream, close, lost }
}

/**
 * Records until the answered function is called, which answers the sound. Whoever wants it in parts
 * is told once there are so many ms of it, also in the background, where timers are late.
 */
function record(stream: MediaStream, part?: { length: number; onFull: () => void }) {
  const recorder = new MediaRecorder(stream)
  const chunks: Blob[] = []
  recorder.ondataavailable = ({ data }) => {
    chunks.push(data)
    if (recorder.state === 'recording') part?.onFull()
  }
  const ended = new Promise((resolve) => (recorder.onstop = resolve))
  recorder.start(part?.length)
  return async () => {
    if (recorder.state !== 'inactive') recorder.stop()
    await ended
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
  const { stream, close } = await openStream({})
  const end = record(stream)
  const start = Date.now()
  let stop = () => undefined as void
  const stopped = new Promise<void>((resolve) => (stop = resolve))
  const timer = setTimeout(stop, limit)
  const clip = stopped.then(async (): Promise<Clip> => {
    clearTimeout(timer)
    const duration = Date.now() - start
    const sound = await end()
    close()
    return { path: keepFile(sound, '.aac'), duration }
  })
  return { stop, clip }
}

/** Ms of sound: what is lost at most when the app ends. */
const partLength = 20_000
/** Ms until a microphone that was taken away is asked for again, and between two looks at the clock. */
const pause = 2000

/**
 * Records for as long as it takes, as a WAV file that `append` gets in parts, one after the other.
 * While the system keeps the microphone for itself, nothing is heard, and the file goes on after it.
 * So it is from `until` on, which may be put off at any time. A phone may sleep through it: nothing
 * that was heard later is kept. Once `append` has the last part, `stop` answers whether there was a
 * microphone at all. The file's length is still to be written: `withLength`.
 */
export function recordSound(
  { notice, ...format }: WavFormat & OpenMicrophone,
  until: () => number,
  append: (part: Blob) => Promise<void>,
) {
  /** Ms. */
  const overdue = () => Math.max(0, Date.now() - until())

  // It comes by itself, so that the file is whole also where no sound can be decoded.
  let appended: Promise<unknown> = append(new Blob([wavHeader(format)]))
  function add(sound: Promise<Blob>) {
    const surplus = overdue()
    appended = Promise.all([sound, appended])
      .then(([recorded]) => toSamples(recorded, format, surplus))
      .then(append)
      .catch(ignoreFailure)
    return appended
  }

  let wasHeard = false
  let end = () => undefined as void
  const ended = new Promise<true>((resolve) => (end = () => resolve(true)))

  /** Until the end, the microphone's, or its time is over. */
  async function hear() {
    const { stream, close, lost } = await openStream({ notice })
    wasHeard = true
    const begin = () => record(stream, { length: partLength, onFull })
    let endPart = begin()
    function onFull() {
      const endFull = endPart
      // The next part begins before this one ends, so that nothing goes unheard.
      endPart = begin()
      void add(endFull())
    }
    const over = Promise.race([ended, lost]).then(() => true)
    while (!overdue() && !(await Promise.race([over, wait(pause)])));
    const rest = endPart()
    const added = add(rest)
    await rest
    close()
    await added
  }

  async function hearAll() {
    do if (!overdue()) await hear().catch(ignoreFailure)
    while (!(await Promise.race([ended, wait(pause)])))
  }

  const heard = hearAll()
  async function stop() {
    end()
    await heard
    await appended
    return wasHeard
  }
  return { stop }
}
