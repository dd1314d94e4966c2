import { dazilikes, getDaziMes, type CircleInfo } from '@/api/circle'
import { toggleTo } from '@/common/records'
import { answered } from '@/host/failure'

type Likes = Pick<CircleInfo, 'isLikes' | 'likesCount'>

/** Likes a circle, or takes it back. Answers how it stands since. */
export async function toggleCircleLike(id: string, { isLikes, likesCount }: Likes): Promise<Likes> {
  const likes = !(isLikes > 0)
  await toggleTo(
    async () => answered(await getDaziMes({ params: { id } })).isLikes > 0 === likes,
    (once) => dazilikes({ daziId: id }, once),
  )
  return { isLikes: Number(likes), likesCount: (likesCount || 0) + (likes ? 1 : -1) }
}
