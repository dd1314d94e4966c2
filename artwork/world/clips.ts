import { exercises, type Exercise, type ExerciseName } from '../clips/exercises'
import { figure, middleOf } from '../clips/figure'
import { film } from '../clips/film'
import { lookOf } from '../clips/looks'
import { floor, frame, headroom, mat, stages, type StageName } from '../clips/stages'
import { picture, type Recipe } from '../kinds'
import { group, type Part } from '../parts'
import { named, pick } from '../seed'

const seconds = 6

/** What members film, and where. */
const subjects: Record<string, { shows: ExerciseName[]; at: StageName[] }> = {
  run: { shows: ['jog'], at: ['road'] },
  ride: { shows: ['cycling'], at: ['road'] },
  yoga: { shows: ['tree', 'warrior', 'side-bend', 'downward-dog'], at: ['home', 'park'] },
  strength: { shows: ['squat', 'lunge', 'curl', 'press', 'swing', 'push-up'], at: ['gym', 'home'] },
  hiit: {
    shows: ['jumping-jack', 'high-knees', 'jump-squat', 'climber'],
    at: ['gym', 'park', 'home'],
  },
  boxing: { shows: ['jab-cross', 'front-kick'], at: ['gym', 'lights'] },
  dance: { shows: ['step-touch', 'arm-wave'], at: ['lights'] },
}

/** A seed begins with a subject or with one exercise: `yoga-3`, `push-up-m-1`. */
function scene(seed: string): (time: number) => Part[] {
  const meant = named(seed, [...Object.keys(subjects), ...Object.keys(exercises)])
  const name = meant in subjects ? pick(`exercise of ${seed}`, subjects[meant].shows) : meant
  const exercise: Exercise = exercises[name as ExerciseName]
  const subject = Object.values(subjects).find(({ shows }) => shows.includes(name as ExerciseName))
  const stage = stages[pick<StageName>(`stage of ${seed}`, subject?.at ?? ['home'])](seed)
  const look = lookOf(seed, { tops: stage.tops, isBarefoot: subject === subjects.yoga })
  const rounds = Math.round(seconds / exercise.seconds)
  const scale = exercise.lies ? 1.12 : 1.22
  const place = { x: frame.width / 2 - middleOf(exercise) * scale, y: floor, scale }
  return (time) => [
    group(
      { y: headroom },
      ...stage.scenery(time),
      ...(exercise.gear === 'mat' ? [mat(seed)] : []),
      group(place, ...figure(exercise, (time * rounds) % 1, look)),
    ),
  ]
}

/** `<seed>.mp4` is the clip, `<seed>.jpg` its first frame, and `<seed>@480.jpg` that at 480 ms. */
export function clip(name: string, zoom = 1): Recipe {
  const [seed, milliseconds] = name.split('@')
  const time = ((Number(milliseconds) || 0) / 1000 / seconds) % 1
  return (ending) =>
    ending === 'mp4'
      ? film({ ...frame, seconds, zoom }, scene(seed))(ending)
      : picture(frame.width, frame.height, ...scene(seed)(time))(ending)
}

/** A place with nobody in it: the still of a video that wasn't drawn here. */
export const emptyStage = (seed: string): Recipe =>
  picture(
    frame.width,
    frame.height,
    group({ y: headroom }, ...pick(seed, Object.values(stages))(seed).scenery(0)),
  )
