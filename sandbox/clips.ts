import { allPosts } from './world/community/posts'
import { subjects } from './world/live/programme'

/** The artwork's paths of the videos that people have posted. */
export const postedClips = () =>
  allPosts()
    .flatMap(({ list }) => list)
    .filter((address) => address.endsWith('.mp4'))
    .map((address) => address.replace('/files/', ''))

/** Those of the live classes, first what is on air at the start. */
export const liveClips = () => Object.values(subjects).map(({ clip }) => `world/clips/${clip}.mp4`)

/** Journeys get a clip drawn smaller. */
export const smaller = (path: string) => path.replace(/^world\/(clips|actions)\//, '$&small/')
