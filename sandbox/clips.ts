import { female, male } from '../src/api/model'
import { allPosts } from './world/community/posts'
import { subjects } from './world/live/programme'
import { allMoods } from './world/notes/moods'
import { actions, shownTo } from './world/training/actions'

/** Of those among the addresses that are videos. */
const pathsOf = (addresses: string[]) =>
  addresses
    .filter((address) => address.endsWith('.mp4'))
    .map((address) => address.replace('/files/', ''))

/** The artwork's paths of the videos that people have posted. */
export const postedClips = () => pathsOf(allPosts().flatMap(({ list }) => list))

/** Those of the live classes, first what is on air at the start. */
export const liveClips = () => Object.values(subjects).map(({ clip }) => `world/clips/${clip}.mp4`)

const shownActions = [male, female].flatMap((trainSex) =>
  pathsOf(actions.map((action) => shownTo({ trainSex }, action).video)),
)
const moodClips = () => pathsOf(allMoods().flatMap(({ medium }) => medium.map(({ url }) => url)))

/** A clip takes seconds and much memory, so nobody has one drawn by making up a name. */
export const isShown = (path: string) =>
  !/^world\/(clips|actions)\/.+\.mp4$/.test(path) ||
  [postedClips, liveClips, moodClips, () => shownActions].some((clips) =>
    clips().includes(path.replace('/small/', '/')),
  )

/** Journeys get a clip drawn smaller. */
export const smaller = (path: string) => path.replace(/^world\/(clips|actions)\//, '$&small/')
