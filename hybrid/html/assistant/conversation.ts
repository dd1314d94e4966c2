import { reactive } from 'vue'
import type { AiMessage } from '@/api/aiChat'
import { failureIn, ignoreFailure } from '@/host/failure'
import type { Service } from './service'

export interface Line extends Omit<AiMessage, 'id'> {
  /** Why the answer didn't come, or not whole. */
  fault?: string
}

/** One conversation. An answer that is still coming when the user opens another stays in its own. */
export function conversationOf(service: Service, sessionId: string) {
  const state = reactive({ lines: [] as Line[], isAnswering: false })

  async function ask(question: string) {
    if (state.isAnswering) return
    state.isAnswering = true
    const answer = reactive<Line>({ role: 'assistant', content: '' })
    state.lines.push({ role: 'user', content: question }, answer)
    try {
      for await (const piece of service.ask(sessionId, question)) answer.content += piece
    } catch (error) {
      const failure = failureIn(error)
      answer.fault = failure?.kind === 'refused' ? failure.message : '网络异常，请稍后重试'
    }
    state.isAnswering = false
  }

  /** Asks the last question again, in place of its failed answer. */
  const retry = () => ask(state.lines.splice(-2)[0].content)

  /** Fetches what was said earlier, and answers whether it came. */
  async function restore() {
    const earlier = await service.messages(sessionId).catch(ignoreFailure)
    if (earlier && !state.lines.length) state.lines = earlier
    return Boolean(earlier)
  }

  return { sessionId, state, ask, retry, restore }
}
