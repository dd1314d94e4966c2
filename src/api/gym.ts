import { get } from './endpoint'
import type { Numeric, PageQuery, PageResult, Position } from './model'

/** A gym in which a lesson can take place. */
export interface GymListItem {
  id: string
  name: string
  avatarUrl: string
  /** In km. */
  distance: Numeric
  gymLatitude: Numeric
  gymLongitude: Numeric
}

/** A room of a gym that serves the course. */
export interface GymRoomItem {
  id: string
  name: string
  courseName: string
  /** In yuan. */
  price: Numeric
  /** Pictures, joined by ",". */
  imglist: string | null
}

/** A room of a gym, as it is chosen for a lesson. */
export interface GymChoice extends GymListItem {
  roomId: string
  roomName: string
  /** Of the room, in yuan. */
  price: Numeric
}

/** The gyms around the user that serve a course. */
export const getGym = get<
  PageQuery & Position & { courseTypeId: string; cityCode: string },
  PageResult<GymListItem>
>('/qen-gym/api/gym/lessonsGym/list')

/** The rooms of a gym that serve a course. */
export const getRoom = get<
  PageQuery & { gymId: string; courseTypeId: string },
  PageResult<GymRoomItem>
>('/qen-gym/api/gymRoom/list')

/** When the coach and the gym both have time. */
export { coachGetTime2 as getCourseTime } from './booking'
