import { connectUser, ownInfo } from '@/api/driftNotes'
import { emitAppEvent } from '@/common/events'
import { markOf, setMark, toggleTo } from '@/composables/marks'
import { answered } from '@/host/failure'

const aboutOf = (uid: string) => `home ${uid}`

/** Whether the user follows somebody's drift-note home, as it is shown. */
export const isHomeFollowed = (uid: string, follows: boolean) => markOf(aboutOf(uid), follows).isOn

/** Follows it, or ends that. Answers whether the backend has accepted it. */
export const setHomeFollowed = (uid: string, isWanted: boolean) =>
  setMark(aboutOf(uid), isWanted, async (follows) => {
    await toggleTo(
      follows,
      async () => answered(await ownInfo({ params: { uid } })).follows,
      (once) => connectUser({ uid }, once),
    )
    emitAppEvent('home:followed', uid, follows)
  })
