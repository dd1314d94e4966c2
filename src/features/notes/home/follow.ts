import { connectUser, ownInfo } from '@/api/driftNotes'
import { toggleTo } from '@/common/records'
import { answered } from '@/host/failure'

/** Follows somebody's drift-note home, or ends it. */
export const setHomeFollowed = (uid: string, follows: boolean) =>
  toggleTo(
    async () => answered(await ownInfo({ params: { uid } })).follows === follows,
    (once) => connectUser({ uid }, once),
  )
