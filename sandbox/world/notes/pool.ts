import type { DriftNoteSend } from '../../../src/api/driftNotes'
import { refuse } from '../../answer'
import { isStored } from '../../storage'
import type { Account } from '../account/accounts'
import { areApart } from '../account/blocks'
import { exists } from '../community/people'
import { reportTask } from '../rewards/reports'
import { newId, now, seeded } from '../state'
import { leftFor, useOne } from './allowance'
import { reaches } from './filters'
import { showOnHome } from './moods'
import { isClipLength, partnerIn, type Note } from './note'
import { allPairs, pairsOf, pairUp } from './pairs'
import { strangersNotes } from './seeds/notes'

/** What users threw, the oldest first. */
const thrown = seeded((): Note[] => [])

/** Nobody has picked them up yet. */
export const adrift = () =>
  thrown().filter((note) => exists(note.userId) && !allPairs().some((pair) => pair.note === note))

/** Undefined when the day's allowance is used up. */
export function throwNote(account: Account, sent: DriftNoteSend): Note | undefined {
  const [txtMsg, audioMsg] = [sent.txtMsg.trim(), sent.audioMsg ?? '']
  const audioDuration = audioMsg ? Number(sent.audioDuration) : undefined
  const { imgMsg, cityCode } = sent
  if (!txtMsg && !imgMsg && !audioMsg) refuse('请输入文字、图片或语音')
  if ([...txtMsg].length > 100) refuse('最多输入100个字')
  if ([imgMsg, audioMsg].some((file) => file && !isStored(file))) refuse('附件无效，请重新上传')
  if (audioDuration !== undefined && !isClipLength(audioDuration)) refuse('语音时长无效')
  if (!leftFor(account, 'throw')) return undefined

  useOne(account, 'throw')
  const words = { txtMsg, imgMsg, audioMsg, audioDuration }
  const note = { ...words, id: newId(), userId: account.id, cityCode, at: now() }
  thrown().push(note)
  if (sent.pushMoodNote) showOnHome(note)
  reportTask(account.id, 'driftNote')
  return note
}

/**
 * In the order in which they are picked up: the users' notes, then those of the strangers, new faces
 * first. A stranger's note drifts once for every account.
 */
export function notesFor(userId: string) {
  const pairs = pairsOf(userId)
  const isKnown = (note: Note) => pairs.some((pair) => partnerIn(pair, userId) === note.userId)
  const seeds = strangersNotes()
    .filter((note) => !pairs.some((pair) => pair.note === note))
    .sort((a, b) => Number(isKnown(a)) - Number(isKnown(b)))
  return [...adrift(), ...seeds].filter(
    (note) => note.userId !== userId && !areApart(userId, note.userId) && reaches(note, userId),
  )
}

/** Finding nothing costs nothing. */
export function takeNote(account: Account) {
  if (!leftFor(account, 'take')) return { needRight: true }
  const [note] = notesFor(account.id)
  if (note) useOne(account, 'take')
  return { needRight: false, pair: note ? pairUp(note, account.id) : undefined }
}
