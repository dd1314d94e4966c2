import { putPathAttach, soundStatus, type RecordedPiece } from '@/api/common'
import { keepTrying } from '@/config/keepTrying'
import { stayIn } from '@/config/login'
import { answered, Failure, failureOf, ignoreFailure, isFinalRefusal } from '@/host/failure'
import { deleteFile, keepFile } from '@/host/files'
import { growFile, growingFiles, keptFiles, withKeptFiles, type KeptFile } from '@/host/keptFiles'
import { getStored } from '@/host/storage'
import { oneAtATime } from './oneAtATime'
import { userId } from './profile'

/**
 * What was recorded of lessons and is still to be handed in. A piece is kept on the phone while it is
 * recorded, and until it has arrived, also past the end of the app. It is its user's: while somebody
 * else is signed in, it rests.
 */

type About = Record<'owner' | 'orderNumber' | 'extension' | 'recordedAt', string>

interface Piece extends KeptFile<About> {
  /** No further piece of its lesson follows. An earlier run of the app couldn't know. */
  isEnd?: boolean
  /** Where it is stored, once it is. The backend has still to be told. */
  path?: string
  /** It was tried before, maybe by an earlier run of the app. */
  hasFailed: boolean
}

const pieces = new Set<Piece>()
const mine = () => [...pieces].filter(({ about }) => about.owner === userId())

let restored: Promise<void> | undefined
const restore = () =>
  (restored ??= keptFiles<About>('kept').then((files) =>
    files.forEach((file) => pieces.add({ ...file, hasFailed: true })),
  ))

/** A piece that is being recorded, for its user. It is handed in once it has ended. */
export async function beginPiece(
  { owner, orderNumber }: Pick<About, 'owner' | 'orderNumber'>,
  extension = '.wav',
) {
  const about = { owner, orderNumber, recordedAt: String(Date.now()), extension }
  const { append, finish } = await growFile('kept', about)
  async function end(isEnd: boolean) {
    await restore()
    pieces.add({ ...finish(), isEnd, hasFailed: false })
    void handInPieces()
  }
  return { append, end }
}

/** The public address of the stored file. */
async function store(sound: Blob, { extension }: About) {
  const { tryToStore } = await import('./upload')
  const { withLength } = await import('@/host/recorder/wav')
  const file = keepFile(extension === '.wav' ? await withLength(sound) : sound, extension)
  const upload = tryToStore(file, '录音', 1, { toast: false, catch: true })
  return (await upload.finally(() => deleteFile(file))).fileNames
}

/** Whether nothing else waits of its lesson, and nothing more of it is or has to be recorded. */
async function isLast({ orderNumber }: About) {
  const recorded = await growingFiles<About>()
  const known = [...recorded, ...mine().map(({ about }) => about)]
  if (known.filter((about) => about.orderNumber === orderNumber).length > 1) return false
  const orders = answered(await soundStatus())
  return !getStored('isVideo') || ![orders].flat().includes(orderNumber)
}

async function send(piece: Piece) {
  const login = getStored('token')
  // Another tab may have handed it in.
  const sound = await piece.read()
  const isEnd = (piece.isEnd ??= await isLast(piece.about))
  const { orderNumber, recordedAt } = piece.about
  const data = JSON.stringify([{ isEnd, orderNumber } satisfies RecordedPiece])
  piece.path ??= await store(sound, piece.about)
  stayIn(login)
  // Whoever stores it anew, since the answer to this was lost, adds no second one.
  const key = `${orderNumber} ${recordedAt}`
  await putPathAttach({ data, path: piece.path, appRole: 1 }, { key })
}

/** The storage refuses the credential with these, or asks for patience; with others the file. */
const passingCodes = [401, 403, 408, 429]
const isRefusedFile = ({ kind, code = 0 }: Failure) =>
  kind === 'noAnswer' && code >= 400 && code < 500 && !passingCodes.includes(code)

/** Else the file is gone, or would be refused again. Until it is stored, only the credential was. */
const mayStillArrive = (failure: Failure, { path }: Piece) =>
  failure.kind !== 'unavailable' && !(path && isFinalRefusal(failure)) && !isRefusedFile(failure)

/** Tries each piece once, one after the other: a slow line carries one of them at best. */
async function sendAll() {
  /** Lessons whose next pieces wait for an earlier one. */
  const late = new Set<string>()
  for (const piece of pieces) {
    const { owner, orderNumber } = piece.about
    if (owner !== userId() || late.has(orderNumber)) continue
    const failure = await send(piece).then(() => undefined, failureOf)
    piece.hasFailed = Boolean(failure && mayStillArrive(failure, piece))
    if (piece.hasFailed) {
      late.add(orderNumber)
    } else {
      pieces.delete(piece)
      await piece.forget()
    }
  }
  if (late.size) throw new Failure('noAnswer', 'A recording is still to be handed in')
}

const sendNow = oneAtATime(() => withKeptFiles(sendAll))

/** The login for which pieces are sent until all have arrived. */
let sender = ''

/** Hands in what waits for the signed-in user, as soon as it can be. */
export async function handInPieces() {
  const login = getStored('token')
  if (!login || sender === login) return
  sender = login
  try {
    await restore()
    while (mine().length) await keepTrying(sendNow, { login })
  } catch (error) {
    ignoreFailure(error)
  } finally {
    if (sender === login) sender = ''
  }
}

/** For a sign-out: whatever waits is tried at once, and worth a wait unless it has failed before. */
export async function handInLastPieces() {
  const isWorthIt = mine().some(({ hasFailed }) => !hasFailed)
  const tried = sendNow().catch(ignoreFailure)
  if (isWorthIt) await tried
}

/** The account is gone: nobody will ever hand in what waits for it. */
export async function forgetPieces() {
  await restore()
  for (const piece of mine()) {
    pieces.delete(piece)
    await piece.forget()
  }
}
