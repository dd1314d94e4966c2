import { aiChat, sessionList, sessionOne } from '../../../src/api/aiChat'
import { answer } from '../../answer'
import { askAssistant, conversationsOf, conversationWith } from '../../world/health/assistant'
import { timeText } from '../../world/state'

/** A few characters at a time, at about the pace of a language model. */
function streamed(text: string) {
  const pieces = text.match(/.{1,3}/gsu) ?? []
  const events = [...pieces.map((content) => JSON.stringify({ content })), '[DONE]']
  const body = new ReadableStream<Uint8Array>({
    async pull(stream) {
      await new Promise((resolve) => setTimeout(resolve, 25))
      stream.enqueue(Buffer.from(`data: ${events.shift()}\n\n`))
      if (!events.length) stream.close()
    },
  })
  return new Response(body, {
    headers: { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' },
  })
}

answer(aiChat, ({ body, user }) => streamed(askAssistant(user.id, body.sessionId, body.content)))

answer(sessionList, ({ user }) =>
  conversationsOf(user.id).map(({ sessionId, at, messages }) => ({
    sessionId,
    title: messages[0].content,
    createTime: timeText(at),
  })),
)

// A conversation is empty until its first question.
answer(sessionOne, ({ query, user }) => conversationWith(user.id, query.sessionId)?.messages ?? [])
