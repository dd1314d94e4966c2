import { computed, reactive, ref } from 'vue'
import { clocklist, daziclock, getDaziMes } from '@/api/circle'
import { emitAppEvent, onAppEvent } from '@/common/events'
import { useLeaveWith } from '@/composables/useLeaveWith'
import { useReply } from '@/composables/useReply'
import { useSubmit } from '@/composables/useSubmit'
import { picturesOf, type ShownCircle } from '@/features/community/circles/circle'
import { toggleCircleLike } from '@/features/community/circles/toggleCircleLike'
import { isMe } from '@/features/community/openPerson'
import { answered, isFinalRefusal } from '@/host/failure'
import { toast } from '@/host/overlays'

/** One circle with its ranking, and what the user does to it without leaving its page. */
export function useCircle(daziId: string) {
  const leaveWith = useLeaveWith(1000)
  /** The backend refused it. A dead network or a busy backend doesn't say that a circle is gone. */
  const isGone = ref(false)

  const circle = useReply(async (): Promise<ShownCircle> => {
    try {
      const info = answered(await getDaziMes({ params: { id: daziId } }))
      emitAppEvent('circle:changed', info)
      return reactive({ ...info, showImg: picturesOf(info) })
    } catch (error) {
      isGone.value = isFinalRefusal(error)
      if (isGone.value) {
        emitAppEvent('circle:removed', daziId)
        void leaveWith('该圈子不存在')
      }
      throw error
    }
  })
  const ranking = useReply(() => clocklist({ params: { daziId, type: 2 } }))

  const form = circle.reply
  const isMember = computed(() => Number(form.value?.isJoin) > 0)

  async function getDaziMesFn() {
    await circle.ask()
    if (isMember.value && !circle.failed.value) void ranking.ask()
  }

  // It may have been liked in the list that led here.
  onAppEvent('circle:changed', ({ id, isLikes, likesCount }) => {
    if (id !== daziId || !form.value || isLikes === undefined) return
    Object.assign(form.value, { isLikes, likesCount })
  })
  const dazilikesFn = () => toggleCircleLike(form.value!)

  const { submit: daziclockFn } = useSubmit(async () => {
    if (form.value!.isClock > 0) return
    const whatBecame = async () =>
      answered(await getDaziMes({ params: { id: daziId } })).isClock > 0
    if (!(await daziclock({ daziId }, { whatBecame }))) return
    toast('打卡成功')
    form.value!.isClock = 1
    emitAppEvent('circle:changed', { id: daziId, isClock: 1 })
    await getDaziMesFn()
  })

  return {
    form,
    failed: computed(() => (isGone.value ? undefined : circle.failed.value)),
    isMember,
    isOwner: computed(() => isMe(form.value?.userId)),
    ranking,
    getDaziMesFn,
    dazilikesFn,
    daziclockFn,
  }
}
