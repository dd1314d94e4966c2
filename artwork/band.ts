import { pitch, rate } from './sound'

/** A sound's level `age` seconds after it was struck. */
type Voice = (age: number, frequency: number) => number

const sine = (turns: number) => Math.sin(2 * Math.PI * turns)
/** The same hiss on every machine. */
const hiss = (age: number) => (Math.sin(age * rate * 12.9898) * 43758.5453) % 1

/** Overtones by their loudness; the higher ones fade sooner. */
const string =
  (fade: number, ...overtones: number[]): Voice =>
  (age, frequency) =>
    overtones.reduce(
      (sum, loudness, i) =>
        sum + loudness * Math.exp(-age * fade * (1 + i * 0.6)) * sine(frequency * (i + 1) * age),
      0,
    )

const leads = {
  piano: string(3, 0.6, 0.25, 0.12, 0.05),
  zither: string(4.5, 0.5, 0.35, 0.25, 0.15, 0.08),
  marimba: string(8, 0.9, 0, 0, 0.3),
  synth: string(1.5, 0.4, 0.2, 0.13, 0.1, 0.07),
  flute: (age, frequency) => {
    const turns = frequency * age + 0.25 * sine(5 * age) * Math.min(age * 2, 1)
    return Math.min(age / 0.05, 1) * (0.42 * sine(turns) + 0.08 * sine(2 * turns))
  },
} satisfies Record<string, Voice>

const bass = string(2, 0.7, 0.35, 0.15)
const pad: Voice = (age, frequency) =>
  Math.min(age / 0.3, 1) * (sine(frequency * age) + 0.6 * sine(frequency * 1.004 * age))

const drums: Record<'kick' | 'snare' | 'hat', Voice> = {
  kick: (age) => Math.exp(-age * 16) * sine(52 * age + 3.5 * (1 - Math.exp(-age * 35))),
  snare: (age) => Math.exp(-age * 24) * (0.4 * hiss(age) + 0.25 * sine(190 * age)),
  hat: (age) => Math.exp(-age * 70) * 0.09 * (hiss(age) - hiss(age + 1 / rate)),
}

/** A bar in eighths: `x` strikes. */
const grooves = {
  dance: { kick: 'x.x.x.x.', snare: '..x...x.', hat: '.x.x.x.x', bass: '.x.x.x.x' },
  rock: { kick: 'x...xx..', snare: '..x...x.', hat: 'xxxxxxxx', bass: 'xxxxxxxx' },
  stroll: { kick: 'x..x.x..', snare: '..x...x.', hat: 'x.x.x.xx', bass: 'x..x.x..' },
  calm: { kick: '........', snare: '........', hat: '........', bass: 'x...x...' },
}

const scales = { major: [0, 2, 4, 5, 7, 9, 11], minor: [0, 2, 3, 5, 7, 8, 10] }

export interface Score {
  /** Beats a minute. */
  tempo: number
  /** The melody's home note, such as "C5". */
  key: string
  scale: keyof typeof scales
  /** Four bars, each a step of the scale. */
  chords: string
  groove: keyof typeof grooves
  lead: keyof typeof leads
  /** Four bars in eighths: a step of the scale from 1 to 9, `-` holds it, `.` rests. */
  tune: string
}

/** Who plays in each round of the four bars. */
const rounds = [
  { drums: false, lead: false },
  { drums: true, lead: true },
  { drums: true, lead: true, echo: true },
  { drums: true, lead: false },
  { drums: false, lead: true },
  { drums: true, lead: true, echo: true },
]

/** A whole piece. What rings beyond its end sounds at its start, so it can go round. */
export function perform({ tempo, key, scale, chords, groove, lead, tune }: Score): Float32Array {
  const eighth = 30 / tempo
  const sound = new Float32Array(Math.round(rounds.length * 32 * eighth * rate))
  const tone = (step: number, octave = 0) =>
    pitch(key) * 2 ** (scales[scale][(step - 1) % 7] / 12 + Math.floor((step - 1) / 7) + octave)

  function strike(voice: Voice, at: number, eighths: number, loudness: number, frequency = 0) {
    const seconds = eighths * eighth + 0.08
    const start = Math.round(at * eighth * rate)
    for (let i = 0; i < seconds * rate; i++) {
      const age = i / rate
      const edge = Math.min(1, age / 0.003, (seconds - age) / 0.08)
      sound[(start + i) % sound.length] += loudness * edge * voice(age, frequency)
    }
  }
  const beatsOf = (pattern: string) => [...pattern.matchAll(/x/g)].map(({ index }) => index)

  rounds.forEach((round, number) => {
    chords.split(' ').forEach((step, bar) => {
      const [at, root] = [number * 32 + bar * 8, Number(step)]
      for (const above of [0, 2, 4]) strike(pad, at, 8, 0.035, tone(root + above, -1))
      for (const beat of beatsOf(grooves[groove].bass)) {
        strike(bass, at + beat, groove === 'calm' ? 4 : 0.8, 0.26, tone(root, -3))
      }
      for (const [beat, above] of [0, 4, 7, 4, 2, 4, 7, 4].entries()) {
        strike(leads.marimba, at + beat, 1, round.lead ? 0.07 : 0.18, tone(root + above, -1))
      }
      for (const drum of round.drums ? (['kick', 'snare', 'hat'] as const) : []) {
        for (const beat of beatsOf(grooves[groove][drum])) strike(drums[drum], at + beat, 1, 0.5)
      }
    })
    const notes = round.lead ? tune.replaceAll(' ', '').matchAll(/(\d)-*/g) : []
    for (const { 0: note, 1: step, index } of notes) {
      const at = number * 32 + index
      strike(leads[lead], at, note.length, 0.36, tone(Number(step)))
      if (round.echo) strike(leads.piano, at + 1.5, note.length, 0.1, tone(Number(step), 1))
    }
  })
  return sound.map(Math.tanh)
}
