import { minorsGate } from '@/common/gates'
import { uploadToStorage } from '@/common/upload'
import type { usePage } from '@/host/pages'
import { shareWeixinImage } from '@/host/share'

/** Where a poster goes. */
export const ShareTarget = { community: 1, timeline: 2, chat: 3, album: 4 } as const
export type ShareTarget = (typeof ShareTarget)[keyof typeof ShareTarget]

type Wish = Pick<ReturnType<typeof usePage>, 'isInSight' | 'push'>

/** Stores the poster and opens the post editor with it, unless the user has left meanwhile. */
export async function shareCommunity(file: string, label: string, { isInSight, push }: Wish) {
  if (!isInSight() || !minorsGate()) return
  const { fileNames } = await uploadToStorage(file, label)
  if (isInSight()) await push('subPackages/community/release_img', { img: fileNames })
}

export const shareToWeixin = (file: string, target: ShareTarget) =>
  shareWeixinImage(file, target === ShareTarget.timeline ? 'WXSceneTimeline' : 'WXSceneSession')
