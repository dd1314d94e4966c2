/** The library of actions, the user's own actions and those they collect. */
import { get, post, postOnce } from './endpoint'
import type { PageQuery, PageResult } from './model'
import type { ResourceLabel } from './trainingCourse'

/** An action in a list. */
export interface ActionCard {
  id: string
  name: string
  titlePicFile: string
  /** The picture that courses take over. */
  manTitlePicFile?: string
  /** The equipment it needs, "无器械" for none. */
  apparName: string
  tagName?: string
}

export interface ActionDetail extends ActionCard {
  video: string
  /** Addresses joined by ",", played in this order. */
  explainAudio: string
  detail: { title: string; content: string }[]
}

/** An action that the user thought up. */
export interface OwnAction {
  id: string
  name: string
}

/** A thing to collect; 1: an action. */
interface Collectable {
  commonId: string
  type: 1
}

/** An action with its video and explanations. */
export const getActionDetail = get<{ id: string }, ActionDetail>(
  '/qen-basic-resource/api/action/detail',
)

/** The parts of the body by which actions are sorted. */
export const getActionType = get<object, ResourceLabel[]>(
  '/qen-basic-resource/v2/sys/action/body-parts',
)

/** The actions for a part of the body, at home or in a gym. */
export const getActionInfo = get<
  PageQuery & { typeId: string; groupTag: '居家' | '健身房' | '' },
  PageResult<ActionCard>
>('/qen-basic-resource/v2/api/action/action/page')

/** The actions that the user thought up. */
export const getActionSelf = get<object, OwnAction[]>(
  '/qen-basic-resource/v2/api/action/self-build',
)

/** Adds an action of the user's own. */
export const addActSelf = postOnce<{ name: string }, void>(
  '/qen-basic-resource/v2/api/action/self-build',
)

/** The week's new actions, and whether to announce them. */
export const getActionWeek = get<object, { pop: boolean; sum: number; content: string }>(
  '/qen-basic-resource/api/action/number/displayed/pop',
)

/** Whether the user has collected an action. */
export const isCollection = get<{ commonId: string }, boolean>(
  '/qen-user/api/collection/is-collection',
)

/** Collects an action. */
export const collection = post<Collectable, void>('/qen-user/api/collection/save')

/** Takes an action out of the collection. */
export const collectionCancel = post<Collectable, void>('/qen-user/api/collection/cancel')

/** What the card of a shared action says. */
export { shareList } from './community'
