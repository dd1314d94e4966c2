import type { DiaryPost } from '@/api/community'
import { beginningOf } from '@/common/shortened'
import { settings } from '@/settings'

/** What a shared card says, and where it leads. */
export interface ShareCard {
  title: string
  href: string
}

const longest = 10

/** The beginning of a text, for a card's title. */
export const excerpt = (text: string) =>
  text.length < longest ? text : `${beginningOf(text, longest)}...`

export const postTitle = ({ userName, content }: Pick<DiaryPost, 'userName' | 'content'>) =>
  `${userName}发布了动态：${excerpt(content)}`

const landings = {
  app: { page: 'invite-friends', scheme: 'sorvek://' },
  cards: { page: 'invite-friends-coach', scheme: 'sorvekcoach://' },
}

/** The web page that opens the app at an address. Outside pages read that address unencoded. */
export function shareLink(address: string, landing: keyof typeof landings = 'app') {
  const { page, scheme } = landings[landing]
  return `${settings.h5URL}/sorvek-wap/${page}/index.html?url=${scheme}${address}`
}

/** Invites to the app itself. */
export const invitationCard: ShareCard = {
  title: 'Sorvek',
  href: `${settings.h5URL}/sorvek-wap/invite-friends/index.html`,
}
