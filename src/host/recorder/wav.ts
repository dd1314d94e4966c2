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

/** Turns recorded sound into a WAV file of 16 bits a sample. */
export async function toWav(recorded: Blob, { rate, channels }: WavFormat): Promise<Blob> {
  const sound = await decode(recorded, { rate, channels })
  const length = sound ? sound.length : 0
  const samples = new Int16Array(length * channels)
  for (let channel = 0; sound && channel < channels; channel++) {
    const source = sound.getChannelData(Math.min(channel, sound.numberOfChannels - 1))
    source.forEach((value, i) => {
      samples[i * channels + channel] = Math.max(-1, Math.min(1, value)) * 0x7fff
    })
  }
  return new Blob([wavHeader(samples.byteLength, { rate, channels }), samples])
}

function wavHeader(size: number, { rate, channels }: WavFormat) {
  const header = new DataView(new ArrayBuffer(44))
  const frame = channels * bytesPerSample
  const text = (at: number, value: string) =>
    [...value].forEach((letter, i) => header.setUint8(at + i, letter.charCodeAt(0)))
  text(0, 'RIFF')
  header.setUint32(4, 36 + size, true)
  text(8, 'WAVEfmt ')
  header.setUint32(16, 16, true)
  header.setUint16(20, 1, true)
  header.setUint16(22, channels, true)
  header.setUint32(24, rate, true)
  header.setUint32(28, rate * frame, true)
  header.setUint16(32, frame, true)
  header.setUint16(34, bytesPerSample * 8, true)
  text(36, 'data')
  header.setUint32(40, size, true)
  return header.buffer
}
