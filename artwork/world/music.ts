import { perform, type Score } from '../band'
import { picture, type Recipe } from '../kinds'
import { white, type Ground } from '../palette'
import { box, circle, symbol } from '../parts'
import { named } from '../seed'
import { mp3 } from '../sound'

type Piece = Score & { ground: Ground; sign: string }

/** A seed that begins with one of these is that piece. */
// prettier-ignore
const pieces: Record<string, Piece> = {
  sunrise: { ground: 'sunset', sign: 'sun-with-face', tempo: 150, key: 'C5', scale: 'major', chords: '1 5 6 4', groove: 'dance', lead: 'piano', tune: '3-5-8-5- 2-5-7-5- 3-6-8-98 6---5-..' },
  neon: { ground: 'violet', sign: 'cityscape', tempo: 160, key: 'A4', scale: 'minor', chords: '1 6 3 7', groove: 'dance', lead: 'synth', tune: '5-58-75- 6-68-76- 5-35-75- 4--2--4-' },
  sprint: { ground: 'red', sign: 'high-voltage', tempo: 180, key: 'E5', scale: 'minor', chords: '1 1 6 7', groove: 'rock', lead: 'synth', tune: '1-13-45- 5-43-13- 6-65-31- 2-4-7---' },
  breeze: { ground: 'teal', sign: 'leaf-fluttering-in-wind', tempo: 132, key: 'D5', scale: 'major', chords: '1 4 6 5', groove: 'stroll', lead: 'marimba', tune: '13585.35 6.86.468 6.3.1.36 5.2.5...' },
  valley: { ground: 'green', sign: 'snow-capped-mountain', tempo: 104, key: 'D5', scale: 'major', chords: '1 6 2 5', groove: 'stroll', lead: 'flute', tune: '3--56-5- 3-216--- 2--36-53 2-----..' },
  coast: { ground: 'blue', sign: 'water-wave', tempo: 124, key: 'B4', scale: 'major', chords: '4 5 3 6', groove: 'dance', lead: 'marimba', tune: '6.68.6.5 5.57.5.2 3.35.7.5 6-3-6-..' },
  heartbeat: { ground: 'pink', sign: 'beating-heart', tempo: 170, key: 'C5', scale: 'major', chords: '6 4 1 5', groove: 'rock', lead: 'piano', tune: '6-63-68- 8-86-46- 5-53-58- 9-7-5---' },
  bamboo: { ground: 'mint', sign: 'panda', tempo: 112, key: 'A4', scale: 'minor', chords: '1 3 4 1', groove: 'stroll', lead: 'zither', tune: '1-345-78 7-5-3-5- 4-578-54 3-1---..' },
  stars: { ground: 'night', sign: 'crescent-moon', tempo: 140, key: 'B4', scale: 'minor', chords: '1 7 6 7', groove: 'dance', lead: 'piano', tune: '8--5--3- 7--4--2- 6--8--6- 7-9-7-4-' },
  blaze: { ground: 'gold', sign: 'fire', tempo: 165, key: 'D5', scale: 'minor', chords: '1 4 6 5', groove: 'rock', lead: 'zither', tune: '5531.135 4468.864 6-8-6-3- 5-7-5-2-' },
  rain: { ground: 'sky', sign: 'rainbow', tempo: 118, key: 'C5', scale: 'major', chords: '1 3 4 5', groove: 'stroll', lead: 'piano', tune: '5-3-1-35 7---5-3- 4-6-8-64 5---2-..' },
  breath: { ground: 'lilac', sign: 'lotus', tempo: 84, key: 'C5', scale: 'major', chords: '1 4 6 5', groove: 'calm', lead: 'flute', tune: '5---3--- 6---8--- 6--53--- 2-----..' },
}

/** `<seed>.mp3` is the piece, and `<seed>.jpg` its cover. */
export function music(seed: string): Recipe {
  const piece = pieces[named(seed, Object.keys(pieces))]
  const cover = picture(
    240,
    240,
    box(0, 0, 240, 240, { fill: piece.ground }),
    ...[150, 116, 84].map((radius) => circle(120, 120, radius, { fill: white, opacity: 0.12 })),
    symbol(`emoji:${piece.sign}`, { x: 120, y: 120, size: 120, lifted: true }),
  )
  return async (ending) => (ending === 'mp3' ? mp3(perform(piece)) : cover(ending))
}
