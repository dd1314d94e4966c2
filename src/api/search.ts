/** Searching foods, actions and coaches, with what was searched before. */
import type { ActionCard } from './action'
import { get, post } from './endpoint'
import type { Numeric, PageQuery, PageResult, Position } from './model'

export interface SearchHistoryItem {
  historyKey: string
}

/** A coach found by name. */
export interface FoundCoach {
  id: string
  issuedId: string
  name: string
  avatar: string
  remark: string
  personalProfile: string
  /** In metres. */
  distance: Numeric
  provinceName: string
  cityName: string
  /** The city by whose prices the coach works. */
  priceCityCode: string
}

/** The foods that the user has searched. */
export const foodSearchList = get<object, SearchHistoryItem[]>(
  '/qen-health/api/foodSearch/searchList',
)

/** The foods that many search. */
export const foodhotSearchList = get<object, string[]>('/qen-health/api/foodSearch/hotSearch')

/** Forgets the foods that the user has searched. */
export const removeSearch = post<object, void>('/qen-health/api/foodSearch/removeSearch')

/** What the user has searched, by kind; 3: actions. */
export { addSearch, delSearch as userSearchDel, searchList as userHissearchList } from './community'

/** The actions that a text finds. */
export const actiongetActionInfo = get<PageQuery & { actionName: string }, PageResult<ActionCard>>(
  '/qen-basic-resource/api/action/getActionInfo',
)

/** The foods that a text finds, by an older way. */
export const searchfoodList = get<object, void>('/qen-health/api/food/list')

/** The coaches that a name finds, with their distance from the user. */
export const coachSearchList = get<
  PageQuery & Position & { coachName: string; cityCode: string },
  PageResult<FoundCoach>
>('/qen-coach/v2/api/coach/make/appointment/search')
