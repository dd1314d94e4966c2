import type { ResourceLabel } from '@/api/trainingCourse'
import { isText, jsonIn, listOf, recordOf } from '@/common/query'

/** All that the assistant's chat page needs to talk to the backend in the user's name. */
export interface AiChatOption {
  apiUrl: string
  apiKey: string
  apiModel: string
  stream: boolean
  userId: string
  /** "bearer " and the login token. */
  bvAuth: string
  /** Of the conversation that this opening begins. */
  sessionId: string
  getTypeUrl: string
  getDetailUrl: string
  getListUrl: string
  isShow: boolean
  /** Px that the status bar takes. */
  top: number
  /** The quick questions. */
  que?: ResourceLabel[]
}

/** What the chat page tells the app. `listOpened`: of earlier conversations, above the chat. */
export type AssistantAction = 'close' | 'listOpened' | 'listClosed'

/** The option holds the login token: in the fragment it reaches no server's log and no referrer. */
export const chatAddress = (option: AiChatOption) =>
  `/hybrid/html/assistant.html#option=${encodeURIComponent(JSON.stringify(option))}`

const isFlag = (value: unknown) => typeof value === 'boolean'
const areLabels = listOf(recordOf<Pick<ResourceLabel, 'tagName'>>({ tagName: isText }))

const isOption = recordOf<AiChatOption>({
  apiUrl: isText,
  apiKey: isText,
  apiModel: isText,
  stream: isFlag,
  userId: isText,
  bvAuth: isText,
  sessionId: isText,
  getTypeUrl: isText,
  getDetailUrl: isText,
  getListUrl: isText,
  isShow: isFlag,
  top: (value) => typeof value === 'number',
  que: (value): value is AiChatOption['que'] => value === undefined || areLabels(value),
})

/** What the chat page reads back from its address; undefined where that is no option. */
export const optionIn = (fragment: string) =>
  jsonIn(new URLSearchParams(fragment.slice(1)).get('option') ?? '', isOption)
