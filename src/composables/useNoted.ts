import { lastChange } from '@/config/request'
import { ignoreFailure } from '@/host/failure'
import { onShow } from '@/host/pages'

/**
 * What must be known before something is added, as a lost reply leaves no other trace of it. It is
 * asked for while the user still fills in the page, so that the tap sends at once:
 *
 *     const sendNoted = useNoted(() => noteRecords((page) => getComplaints({ params: page }), idOf))
 *     …
 *     await sendNoted((findNew) => complain(wish, { whatBecame: async () => !!(await findNew()) }))
 *
 * Only for what this phone alone adds: a note holds until the phone has changed something.
 */
export function useNoted<Note>(note: () => Promise<Note>) {
  let noted: Promise<Note | undefined>
  let askedAt = 0

  function ask() {
    askedAt = performance.now()
    noted = note().catch(ignoreFailure)
  }
  ask()
  // Other pages may have added one.
  onShow(() => void (lastChange() > askedAt && ask()))

  return async <Reply>(send: (noted: Note) => Promise<Reply>) => {
    const known = (await noted) ?? (await note())
    try {
      return await send(known)
    } finally {
      ask()
    }
  }
}
