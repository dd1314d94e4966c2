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

/** The user's conversations with the assistant. */
export const sessionList = get<object, AiSession[]>('/sorvek-ai/deepseek/chat/session/list')

/** One conversation from its first message on. */
export const sessionOne = get<{ sessionId: string }, AiMessage[]>(
  '/sorvek-ai/deepseek/chat/session/one',
)

/** Likes an answer of the assistant. */
export const chatLike = post<{ id: string }, void>('/sorvek-ai/deepseek/chat/message/like')
