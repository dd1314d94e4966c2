import { failAs, ignoreFailure } from '../failure'

export interface WavFormat {
  /** Samples a second. */
  rate: number
  channels: number
}

const bytesPerSample = 2

/** A recorder's file begins with a header of at most so many bytes, which comes before any sound. */
const longestHeader = 2048

/** Undefined when it was stopped before the first sound: a header alone can't be decoded. */
async function decode(recorded: Blob, { rate, channels }: WavFormat) {
  return new OfflineAudioContext(channels, 1, rate)
    .decodeAudioData(await recorded.arrayBuffer())
    .catch(failAs('unavailable'))
    .catch((error) => {
      if (recorded.size > longestHeader) throw error
      return ignoreFailure(error)
    })
}

/** Turns recorded sound into 16 bits a sample, as they stand in a WAV file behind its header. */
export async function toSamples(recorded: Blob, { rate, channels }: WavFormat): Promise<Blob> {
  const sound = await decode(recorded, { rate, channels })
  const length = sound ? sound.length : 0
  const samples = new Int16Array(length * channels)
  for (let channel = 0; sound && channel < channels; channel++) {
    const source = sound.getChannelData(Math.min(channel, sound.numberOfChannels - 1))
    source.forEach((value, i) => {
      samples[i * channels + channel] = Math.max(-1, Math.min(1, value)) * 0x7fff
    })
  }
  return new Blob([samples])
}

const headerSize = 44

/** The header of a file that will grow. */
export function wavHeader({ rate, channels }: WavFormat) {
  const header = new DataView(new ArrayBuffer(headerSize))
  const frame = channels * bytesPerSample
  const text = (at: number, value: string) =>
    [...value].forEach((letter, i) => header.setUint8(at + i, letter.charCodeAt(0)))
  text(0, 'RIFF')
  text(8, 'WAVEfmt ')
  header.setUint32(16, 16, true)
  header.setUint16(20, 1, true)
  header.setUint16(22, channels, true)
  header.setUint32(24, rate, true)
  header.setUint32(28, rate * frame, true)
  header.setUint16(32, frame, true)
  header.setUint16(34, bytesPerSample * 8, true)
  text(36, 'data')
  return header.buffer
}

/** A WAV file that has grown says only now how long it is. */
export async function withLength(wav: Blob): Promise<Blob> {
  const header = new DataView(await wav.slice(0, headerSize).arrayBuffer())
  header.setUint32(4, wav.size - 8, true)
  header.setUint32(40, wav.size - headerSize, true)
  return new Blob([header.buffer, wav.slice(headerSize)])
}
