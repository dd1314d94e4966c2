import { allPosts } from './world/community/posts'

/** The artwork's paths of the videos that people have posted. */
export const postedClips = () =>
  allPosts()
    .flatMap(({ list }) => list)
    .filter((address) => address.endsWith('.mp4'))
    .map((address) => address.replace('/files/', ''))

/** Journeys get a clip drawn smaller. */
export const smaller = (path: string) => path.replace(/^world\/(clips|actions)\//, '$&small/')
