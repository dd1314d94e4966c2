import { diaryDetail } from '@/api/community'
import { userMessageRead } from '@/api/message'
import { useRowTap } from '@/composables/useRowTap'
import { tellFailure } from '@/composables/useSubmit'
import { ignoreFailure } from '@/host/failure'
import { usePage } from '@/host/pages'
import { removeStored, setStored } from '@/host/storage'
import { fromApp } from './headers'

interface Mention {
  /** The post. */
  id: string
  category?: number
  /** The like or comment, which the post's page marks as read. */
  msgId: string
}

/** Opens the post that was liked or commented on. `reload`: a video turned out to be gone. */
export function useOpenPost(reload: () => unknown) {
  const { push } = usePage()

  async function openVideo({ id, msgId }: Mention, isAwaited: () => boolean) {
    removeStored('videolist')
    try {
      const post = await diaryDetail({ params: { id } })
      if (!post || !isAwaited()) return
      setStored('videolist', [post])
      setStored('videoindex', '')
      await push('subPackages/community/videoLook', { id, type: 0, current: 0, source: 3, msgId })
    } catch (error) {
      tellFailure(error)
      // No page will ever mark it.
      await userMessageRead({ id: msgId }, { header: fromApp }).catch(ignoreFailure)
      await reload()
    }
  }

  return useRowTap(
    (mention: Mention, { isAwaited }) => {
      const { id, category, msgId } = mention
      return category === 1
        ? openVideo(mention, isAwaited)
        : push('subPackages/community/trends_img', { id, msgId })
    },
    ({ msgId }) => msgId,
  )
}
