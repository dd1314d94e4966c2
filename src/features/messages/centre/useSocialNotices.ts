import { userMessageList, type SocialNotice, type SocialNoticeContent } from '@/api/message'
import { usePagedList } from '@/composables/usePagedList'
import { parseJson } from '@/host/json'
import { onReachBottom } from '@/host/pages'
import { listHeaders } from './headers'

/** A notice with what its JSON text holds, which is nothing where that is broken. */
export type SocialRow = Omit<SocialNotice, 'content'> & Partial<SocialNoticeContent>

function rowOf({ content, ...notice }: SocialNotice): SocialRow {
  const held = parseJson(content)
  return { ...(typeof held === 'object' && held), ...notice }
}

/** The likes received (3000) or the new fans (5000), growing at the page's end. */
export function useSocialNotices(category: 3000 | 5000) {
  const list = usePagedList<SocialRow>(
    async (page) => {
      const reply = await userMessageList({ params: { ...page, category }, header: listHeaders() })
      return reply && { ...reply, records: reply.records?.map(rowOf) }
    },
    { size: 20, idOf: ({ id }) => id },
  )
  onReachBottom(list.loadNext)
  return list
}
