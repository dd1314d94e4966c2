import { engineReady } from '@/chat/engine'
import { Failure } from '@/host/failure'

/** What the chat service answers. It fails while the chats are not connected. */
export async function askChats<Answer>(
  question: (answer: (answer: Answer) => void, failed: () => void) => void,
) {
  await engineReady
  return new Promise<Answer>((resolve, reject) =>
    question(resolve, () => reject(new Failure('noAnswer', 'The chats are not connected'))),
  )
}
