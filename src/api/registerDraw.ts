/** The draw that welcomes a new user, once. */
import { get, post, postOnce } from './endpoint'
import type { DrawAward, PrizeConfig } from './energy'

/** Somebody who won. */
export interface DrawNotice {
  userName: string
  userAvatar: string
  prizeConfigName: string
}

/** What there is to win; nothing where the user has no draw. */
export const registerList = get<object, PrizeConfig[]>(
  '/qen-basic-resource/api/prize/config/register/list',
)

/** Draws. */
export const registerDraw = postOnce<
  object,
  { awardData: Pick<DrawAward, 'configAwardName' | 'configAwardPicUrl'> }
>('/qen-user/api/award/register/draw')

/** Lets the draw go: it isn't offered again. */
export const registerDrawRead = post<object, void>('/qen-user/api/award/register/draw/read')

/** Who won lately. */
export const registerDrawRecord = post<object, DrawNotice[]>(
  '/qen-user/api/award/register/draw/record',
)
