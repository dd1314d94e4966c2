/** What the user and the AI assistant said to each other. */
import { get, post } from './endpoint'

export interface AiSession {
  sessionId: string
  title: string
  createTime: string
}

export interface AiMessage {
  id: string
  role: 'user' | 'assistant'
  content: string
}

export interface AiQuestion {
  /** The conversation that it begins or continues. */
  sessionId: string
  content: string
  model: string
  stream: boolean
}

/** The kind of the labels that are the assistant's quick questions. */
export const quickQuestionKind = '1955144071262351362'

/**
 * Asks the assistant. The answer is no envelope but a stream of server-sent events, each with the
 * next piece as `{ content }` and the last one "[DONE]": only the chat page can read it.
 */
export const aiChat = post<AiQuestion, Response>('/sorvek-ai/deepseek/chat')

/** The user's conversations with the assistant. */
export const sessionList = get<object, AiSession[]>('/sorvek-ai/deepseek/chat/session/list')

/** One conversation from its first message on. */
export const sessionOne = get<{ sessionId: string }, AiMessage[]>(
  '/sorvek-ai/deepseek/chat/session/one',
)

/** Likes an answer of the assistant. */
export const chatLike = post<{ id: string }, void>('/sorvek-ai/deepseek/chat/message/like')
