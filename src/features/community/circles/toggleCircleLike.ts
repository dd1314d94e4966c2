import { dazilikes, getDaziMes, type CircleInfo } from '@/api/circle'
import { emitAppEvent } from '@/common/events'
import { countWith, markOf, setMark, toggleTo } from '@/composables/marks'
import { answered } from '@/host/failure'

type Circle = Pick<CircleInfo, 'id' | 'isLikes' | 'likesCount'>

const aboutOf = ({ id }: Circle) => `circle ${id}`

/** Whether the user likes a circle, and how many do. */
export const circleLike = (circle: Circle) =>
  markOf(aboutOf(circle), circle.isLikes > 0, circle.likesCount || 0)

/** Likes a circle, or takes it back. */
export const toggleCircleLike = (circle: Circle) =>
  setMark(aboutOf(circle), !circleLike(circle).isOn, async (likes) => {
    const { id } = circle
    await toggleTo(
      likes,
      async () => answered(await getDaziMes({ params: { id } })).isLikes > 0,
      (once) => dazilikes({ daziId: id }, once),
    )
    const likesCount = countWith(circle.likesCount || 0, circle.isLikes > 0, likes)
    emitAppEvent('circle:changed', { id, isLikes: Number(likes), likesCount })
  })
