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

  /** Asks the last question again, unless only the line was cut, and its answer stands by now. */
  async function retry() {
    if (state.isAnswering) return
    state.isAnswering = true
    const [{ content: question }, answer] = state.lines.slice(-2)
    answer.fault = undefined
    const said = await service.messages(sessionId).catch(ignoreFailure)
    const timesIn = (lines: Line[]) => lines.filter(({ content }) => content === question).length
    const isAnswered = said?.at(-1)?.role === 'assistant' && timesIn(said) >= timesIn(state.lines)
    state.isAnswering = false
    state.lines = isAnswered ? said : state.lines.slice(0, -2)
    if (!isAnswered) await ask(question)
  }

  /** Fetches what was said earlier, and answers whether it came. */
  async function restore() {
    const earlier = await service.messages(sessionId).catch(ignoreFailure)
    if (earlier && !state.lines.length) state.lines = earlier
    return Boolean(earlier)
  }

  return { sessionId, state, ask, retry, restore }
}
