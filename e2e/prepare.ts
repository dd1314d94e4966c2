import { draw, paths } from '../artwork/index.ts'
import { liveClips, postedClips, smaller } from '../sandbox/clips.ts'
import { actionOf } from '../sandbox/world/training/actions.ts'
import { freshBuild } from '../tools/freshBuild.ts'

/** Once before the journeys; each of their processes inherits `DIST`. */
export default async function prepare() {
  process.env.DIST = freshBuild()
  await drawClips()
}

/** Among the journeys, several would draw the same clip and wait for it too long. */
async function drawClips() {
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
