import { userEndLessons, userFieldEndLessons, orderKind, type OrderKind } from '@/api/order'
import { playOnce } from '@/host/audio'
import { toast } from '@/host/overlays'
import { appPic } from '@/settings'
import { msUntil } from './detail/figures'
import { standsIn } from './tabs'

/** Ends a running lesson early. False: it has only just begun, and nothing was sent. */
export async function endLesson(
  { orderNumber, realityStartTime }: { orderNumber: string; realityStartTime: string | null },
  type: OrderKind,
) {
  if (realityStartTime && -msUntil(realityStartTime) <= 1500) {
    toast('你点的太快了，请重新点击哟！')
    return false
  }
  await (type === orderKind.gym ? userFieldEndLessons : userEndLessons)(
    { orderNumber },
    { whatBecame: () => standsIn('finished', orderNumber) },
  )
  toast('操作成功')
  if (type !== orderKind.gym) playOnce(appPic('mp3/calssOver.mp3'))
  return true
}
