import type { DiaryPost } from '@/api/community'
import { role, type Role } from '@/api/model'
import { userId } from '@/common/profile'
import { push, type Queries } from '@/host/pages'
import { setStored } from '@/host/storage'

type HomepageQuery = Omit<Queries['subPackages/coachOrUser/detail'], 'id'>

export const isMe = (id?: string | number) => Boolean(id) && String(id) === String(userId())

/** Opens the user's own homepage, another user's or a coach's. `query` is what the caller adds. */
export function openPerson(id: string, appRole: Role | undefined, query: HomepageQuery = {}) {
  const { source, conversationType } = query
  if (isMe(id)) void push('subPackages/mine/userInfo')
  else if (appRole === role.user)
    void push('subPackages/coachOrUser/userInfo', { id, source, conversationType })
  else if (appRole === role.coach) void push('subPackages/coachOrUser/detail', { id, ...query })
}

/** The homepage of a post's author as its readers see it, also where that is the user. */
export function openAsSeen(
  { issuedId: id, appRole, priceCityCode }: DiaryPost,
  query: HomepageQuery = {},
) {
  if (appRole === role.user) void push('subPackages/coachOrUser/userInfo', { id })
  else openPerson(id, appRole, { cityCode: priceCityCode, ...query })
}

/** Somebody as posts, comments, circles and the search name them. */
export interface Author {
  issuedId?: string
  id?: string
  userId?: string
  appRole?: Role
  cityCode?: string
  priceCityCode?: string
}

/** The community's way to a homepage: a coach's opens with the prices of the coach's city. */
export function openAuthor(author: Author, query: HomepageQuery = {}) {
  const id = author.issuedId || author.userId || author.id
  if (!id) return
  if (author.appRole === role.coach) setStored('cityCode', author.cityCode ?? '')
  openPerson(id, author.appRole, { cityCode: author.priceCityCode, ...query })
}
