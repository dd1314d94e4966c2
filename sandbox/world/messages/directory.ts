import type { ChatGroupInfo } from '../../../src/api/message'
import type { ChatPartner } from '../../../src/api/mineSettings'
import { personById } from '../community/people'
import { groupWith } from './chat'
import { remarkOf } from './remarks'

/** Who or what stands behind the id of a conversation. */

/** Only a coach's number is for others to call. */
export function partnerWith(id: string): ChatPartner | undefined {
  const person = personById(id)
  if (!person) return undefined
  const { name, avatar, appRole, coachPhone = '' } = person
  return { id, name, avatar, appRole, phone: coachPhone }
}

/** A person goes by the name that the user gave them. A group is known to its members only. */
export function conversationWith(userId: string, chatGroup: string): ChatGroupInfo | undefined {
  const partner = partnerWith(chatGroup)
  if (partner) {
    const name = remarkOf(userId, chatGroup) || partner.name
    return { chatGroup, name, avatar: partner.avatar, memberCount: 2 }
  }
  const group = groupWith(chatGroup)
  if (!group?.members.has(userId)) return undefined
  return { chatGroup, name: group.name, avatar: group.avatar, memberCount: group.members.size }
}
