import { execFile } from 'node:child_process'
import { promisify } from 'node:util'
import { Mp3Encoder } from '@breezystack/lamejs'
import { cached } from './cache'
import type { Recipe } from './kinds'

export const rate = 22050

/** A short melody of soft bells: notes such as "G5 C6", `-` for a rest. */
export const chime =
  (notes: string, { beat = 0.22 } = {}): Recipe =>
  async () =>
    mp3(melody(notes, beat))

/** One even tone, for beeps. */
export const tone =
  (note: string, { seconds = 0.15 } = {}): Recipe =>
  async () =>
    mp3(
      samples(seconds, (t) => {
        const edge = Math.min(1, t / 0.008, (seconds - t) / 0.02)
        return 0.5 * edge * Math.sin(2 * Math.PI * pitch(note) * t)
      }),
    )

/** A spoken prompt after its signal. Without espeak-ng on the machine, the signal alone. */
export const voice =
  (words: string, notes: string): Recipe =>
  async () => {
    const spoken = await speak(words)
    // Encoding takes longer than speaking. The length tells whether there was a voice.
    return cached([words, notes, spoken.length], async () => mp3(join(melody(notes, 0.22), spoken)))
  }

/** Something explained aloud, after one soft bell. */
export const speech = (words: string) => voice(words, 'E5')

function melody(notes: string, beat: number): Float32Array {
  const bells = notes.split(' ').map((note, i) => ({ start: i * beat, note }))
  return samples(bells.length * beat + 0.9, (t) => {
    let sum = 0
    for (const { start, note } of bells) {
      const age = t - start
      if (note !== '-' && age >= 0) sum += bell(pitch(note), age)
    }
    return sum
  })
}

/** A struck bell: overtones fade sooner than the note itself. */
function bell(frequency: number, age: number): number {
  const wave = (overtone: number, loudness: number, fade: number) =>
    loudness * Math.exp(-age * fade) * Math.sin(2 * Math.PI * frequency * overtone * age)
  const strike = Math.min(1, age / 0.004)
  return strike * (wave(1, 0.32, 5) + wave(2, 0.1, 8) + wave(3.01, 0.04, 14))
}

export function pitch(note: string): number {
  const [, name, sharp, octave] = /^([A-G])(#?)(\d)$/.exec(note) ?? []
  if (!name) throw new Error(`no note "${note}"`)
  const steps = { C: -9, D: -7, E: -5, F: -4, G: -2, A: 0, B: 2 }[name]!
  return 440 * 2 ** ((steps + (sharp ? 1 : 0)) / 12 + Number(octave) - 4)
}

const samples = (seconds: number, at: (t: number) => number) =>
  Float32Array.from({ length: Math.round(seconds * rate) }, (_, i) => at(i / rate))

function join(...sounds: Float32Array[]): Float32Array {
  const whole = new Float32Array(sounds.reduce((length, sound) => length + sound.length, 0))
  let at = 0
  for (const sound of sounds) {
    whole.set(sound, at)
    at += sound.length
  }
  return whole
}

async function speak(words: string): Promise<Float32Array> {
  try {
    const { stdout } = await promisify(execFile)(
      'espeak-ng',
      // The plain "cmn" voice spells most characters out in pinyin and reads that as English.
      ['-v', 'cmn-latn-pinyin', '-s', '150', '--stdout', '--', words],
      { encoding: 'buffer', maxBuffer: 16 << 20 },
    )
    // 16-bit mono samples at 22050 Hz follow the 44 bytes of a WAV header.
    const length = (stdout.length - 44) >> 1
    return Float32Array.from({ length }, (_, i) => stdout.readInt16LE(44 + i * 2) / 32768)
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return new Float32Array()
    throw error
  }
}

export function mp3(sound: Float32Array): Uint8Array {
  const encoder = new Mp3Encoder(1, rate, 64)
  const whole = Int16Array.from(sound, (s) => Math.max(-1, Math.min(1, s)) * 32767)
  // The encoder answers signed bytes, whatever its types say.
  const parts = [encoder.encodeBuffer(whole), encoder.flush()]
  return Buffer.concat(parts.map((part) => new Uint8Array(part)))
}
