import { ddGroup } from '@/api/driftNotes'
import { userId as ownId } from '@/common/profile'
import { useSubmit } from '@/composables/useSubmit'
import { chatKind } from '@/host/im/message'
import { usePage } from '@/host/pages'

/** Opens the home of somebody in a list, ready for the chat about the note that links the two. */
export function useOpenHome() {
  const { push } = usePage()
  return useSubmit(
    async (userId: string, takeId: string) => {
      if (userId === ownId()) return push('subPackages/dd/myHome', { userId })
      const { groupChat: groupId } = await ddGroup({ id: takeId })
      const conversationType = chatKind.group
      await push('subPackages/dd/myHome', { userId, conversationType, groupId, id: takeId })
    },
    { about: (userId) => userId },
  ).submit
}
