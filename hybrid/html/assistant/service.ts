import type { AiMessage, AiQuestion, AiSession } from '@/api/aiChat'
import type { ApiEnvelope } from '@/api/model'
import { isText, jsonIn, recordOf } from '@/common/query'
import type { AiChatOption } from '@/features/health/aiChatOption'
import { failAs, Failure } from '@/host/failure'
import { settings } from '@/settings'

/** Ms after which a request has failed, also one whose answer is still coming. */
const timeLimits = { read: 20_000, answer: 120_000 }

const isPiece = recordOf<{ content: string }>({ content: isText })

/** The pieces of a streamed answer. One that ends without "[DONE]" was cut off. */
export async function* piecesOf(body: ReadableStream<BufferSource>) {
  const reader = body.pipeThrough(new TextDecoderStream()).getReader()
  let rest = ''
  for (;;) {
    const { done, value } = await reader.read().catch(failAs('noAnswer'))
    if (done) throw new Failure('noAnswer', 'The answer was cut off')
    const lines = (rest + value).split('\n')
    rest = lines.pop()!
    for (const line of lines.filter((one) => one.startsWith('data:'))) {
      const data = line.slice('data:'.length).trim()
      if (data === '[DONE]') return
      yield jsonIn(data, isPiece)?.content ?? ''
    }
  }
}

async function payloadOf(reply: Response) {
  const envelope: Partial<ApiEnvelope> | null = await reply.json().catch(failAs('noAnswer'))
  if (envelope?.code === 200) return envelope.data
  throw new Failure(envelope?.msg ? 'refused' : 'noAnswer', envelope?.msg ?? `${reply.status}`)
}

/** The backend's AI service, at the addresses and with the login of the option. */
export function serviceOf(option: AiChatOption) {
  const headers = {
    'Content-Type': 'application/json;charset=UTF-8',
    Authorization: `Basic ${settings.clientCredential}`,
    'bv-Auth': option.bvAuth,
  }
  const send = (address: string, limit: number, request?: RequestInit) =>
    fetch(address, { headers, signal: AbortSignal.timeout(limit), ...request }).catch(
      failAs('noAnswer'),
    )

  async function list<Item>(address: string) {
    const items = await payloadOf(await send(address, timeLimits.read))
    return (Array.isArray(items) ? items : []) as Item[]
  }

  return {
    sessions: () => list<AiSession>(option.getListUrl),
    messages: (sessionId: string) =>
      list<AiMessage>(`${option.getDetailUrl}?${new URLSearchParams({ sessionId })}`),

    async *ask(sessionId: string, content: string) {
      const { apiModel: model, stream } = option
      const body = JSON.stringify({ sessionId, content, model, stream } satisfies AiQuestion)
      const reply = await send(option.apiUrl, timeLimits.answer, { method: 'POST', body })
      if (reply.body && reply.headers.get('Content-Type')?.startsWith('text/event-stream')) {
        return yield* piecesOf(reply.body)
      }
      // In place of a stream comes a refusal.
      await payloadOf(reply)
      throw new Failure('noAnswer', 'The answer is no stream')
    },
  }
}

export type Service = ReturnType<typeof serviceOf>
