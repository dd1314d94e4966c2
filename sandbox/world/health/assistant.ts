/** What users and the assistant said to each other. */
import type { AiMessage } from '../../../src/api/aiChat'
import { refuse } from '../../answer'
import { newId, now, seeded } from '../state'
import { cannedAnswer } from './assistantAnswers'

interface Conversation {
  userId: string
  /** The phone makes it up, so two users may have the same. */
  sessionId: string
  at: number
  messages: AiMessage[]
}

const conversations = seeded((): Conversation[] => [])

/** The one begun last first. */
export const conversationsOf = (userId: string) =>
  conversations().filter((one) => one.userId === userId)

export const conversationWith = (userId: string, sessionId: string) =>
  conversationsOf(userId).find((one) => one.sessionId === sessionId)

/** Keeps the question with its answer, and tells that. */
export function askAssistant(userId: string, sessionId: string, text: string) {
  const question = text.trim()
  if (!/^\d{1,20}$/.test(sessionId)) refuse('对话无效')
  if (!question) refuse('请输入问题')
  if (question.length > 500) refuse('问题不能超过500字')
  if (!conversationWith(userId, sessionId)) {
    conversations().unshift({ userId, sessionId, at: now(), messages: [] })
  }
  const content = cannedAnswer(question)
  conversationWith(userId, sessionId)!.messages.push(
    { id: newId(), role: 'user', content: question },
    { id: newId(), role: 'assistant', content },
  )
  return content
}
