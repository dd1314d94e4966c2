import { draw, paths } from '../artwork/index.ts'
import { liveClips, postedClips, smaller } from '../sandbox/clips.ts'
import { actionOf } from '../sandbox/world/training/actions.ts'

/** Before the journeys: among them, several would draw the same clip and wait for it too long. */
export default async function drawClips() {
  const album = paths().filter((path) => path.endsWith('.mp4'))
  const clips = [
    ...postedClips(),
    'world/clips/run-1.mp4',
    ...(['squat', 'jumping-jack'] as const).map((movement) =>
      actionOf(movement).video.replace('/files/', ''),
    ),
    ...liveClips(),
    ...album,
  ]
  await Promise.all(clips.map((path) => draw(smaller(path))))
}
