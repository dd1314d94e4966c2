import { watch } from 'vue'
import { lastChange } from '@/config/request'
import { ignoreFailure } from '@/host/failure'
import { onShow } from '@/host/pages'

/**
 * What must be known before something is added, as a lost reply leaves no other trace of it. It is
 * asked for while the user still fills in the page, so that the tap sends at once:
 *
 *     const sendNoted = useNoted(() => noteRecords((page) => getComplaints({ params: page }), idOf))
 *     …
 *     await sendNoted(({ once }) => complain(wish, once))
 *
 * Only for what this phone alone adds: a note holds until the phone has changed something.
 *
 * `about`: what the note is about, such as the chosen day. Another one is noted anew, and while there
 * is none, as in a sheet that is closed, nothing is asked.
 */
export function useNoted<Note, Subject = true>(
  note: (subject: Subject) => Promise<Note>,
  about: () => Subject | false | undefined = () => true as Subject,
) {
  let ask: () => Promise<Note>
  let noted: Promise<Note | undefined>
  let askedAt = 0

  function renew() {
    const subject = about()
    if (!subject) return
    askedAt = performance.now()
    ask = () => note(subject)
    noted = ask().catch(ignoreFailure)
  }
  watch(about, renew, { immediate: true })
  // Other pages may have added one.
  onShow(() => void (lastChange() > askedAt && renew()))

  return async <Reply>(send: (noted: Note) => Promise<Reply>) => {
    const askAgain = ask
    const known = (await noted) ?? (await askAgain())
    try {
      return await send(known)
    } finally {
      renew()
    }
  }
}
