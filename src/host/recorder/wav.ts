import { failAs } from '../failure'

export interface WavFormat {
  /** Samples a second. */
  rate: number
  channels: number
}

const bytesPerSample = 2

/**
 * Turns recorded sound, but for so many ms at its end, into 16 bits a sample, as they stand in a WAV
 * file behind its header. Fails where there is none: a recorder that is stopped at once has written
 * only a header of its own.
 */
export async function toSamples(
  recorded: Blob,
  { rate, channels }: WavFormat,
  surplus: number,
): Promise<Blob> {
  const sound = await new OfflineAudioContext(channels, 1, rate)
    .decodeAudioData(await recorded.arrayBuffer())
    .catch(failAs('unavailable'))
  const length = Math.max(0, sound.length - Math.ceil((surplus * rate) / 1000))
  const samples = new Int16Array(length * channels)
  for (let channel = 0; channel < channels; channel++) {
    const source = sound.getChannelData(Math.min(channel, sound.numberOfChannels - 1))
    source.subarray(0, length).forEach((value, i) => {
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
