import { ref, watch } from 'vue'
import type { OrderToEvaluate, SingleLessonDetail } from '@/api/order'
import { $p } from '@/common/public'
import { useSubmit } from '@/composables/useSubmit'
import { onBack, push, stack, switchTab, usePage } from '@/host/pages'
import { cancelOrder, cancelPattern } from '../cancel/cancelling'
import { endLesson } from '../endLesson'
import { lookHeahlt, toIM, toPhone, toReward, toService } from './actions'
import type { LessonKind } from './lessonKind'
import type { OrderPoll } from './useOrderPoll'

/** Going back to one of these would lead into a payment or a screening that is over. */
const stepsDone = [
  'subPackages/pay/paySuccess',
  'subPackages/order/tipShowView',
  'subPackages/order/evaluation1',
]

function backFuc() {
  const lastRoute = stack().at(-2) ?? ''
  void (stepsDone.includes(lastRoute) ? switchTab('pages/coach/index') : $p.back())
}

/** What the user can do about a lesson at the door or at a gym, and the questions on the way. */
export function useLessonActions<Order extends SingleLessonDetail>(
  { info, getData }: OrderPoll<Order>,
  kind: LessonKind<Order>,
) {
  const { type } = kind
  // Controls stand only once the order is there.
  const order = () => info.value!
  const ofOrder = () => ({ orderNumber: order().orderNumber })

  const changeShow = ref(false)
  const showGZ = ref(false)
  const endLessonsShow = ref(false)
  const power = ref(false)
  const evaluated = ref<OrderToEvaluate>()
  const questions = [changeShow, showGZ, endLessonsShow]

  onBack((source) => {
    if (source === 'page') return false
    backFuc()
    return true
  })

  // A question belongs to the status in which it was asked.
  watch(
    () => info.value?.status,
    () => questions.forEach((question) => (question.value = false)),
  )

  const { isInSight } = usePage()
  /** Only once this coach is cancelled, or the user would pay for two. */
  const { submit: replaceCoach } = useSubmit(async () => {
    await cancelOrder(type, { ...ofOrder(), cancelReason: '更换教练' })
    if (isInSight()) await switchTab('pages/coach/index')
  })

  const { submit: endLessonsBtn } = useSubmit(async () => {
    if (!(await endLesson(order(), type))) return
    endLessonsShow.value = false
    await getData()
  })

  function toEvaluate() {
    power.value = false
    evaluated.value = { ...ofOrder(), type, isComment: order().isComment }
  }

  function share() {
    power.value = false
    void push('subPackages/share/index1', { id: order().orderNumber, type: 5 })
  }

  const startDoor = () => push('subPackages/order/evaluation', { ...ofOrder(), type })

  const handlers = {
    toPolice() {
      const { coachName, coachPhone } = order()
      return push('subPackages/order/page110', { ...ofOrder(), coachName, coachPhone })
    },
    toIM: () => toIM(order()),
    toPhone: () => toPhone(order()),
    toService,
    lookHeahlt: () => lookHeahlt(order()),
    toCancel: () =>
      push('subPackages/order/cancelOrder', {
        ...ofOrder(),
        type,
        pattern: cancelPattern({ ...order(), type }),
      }),
    toReport: () => push('subPackages/order/report', { ...ofOrder(), type: kind.reportType }),
    toXLMsg: () =>
      push('subPackages/order/suggestIndex', { ...ofOrder(), ...kind.record?.(order()) }),
    toReward: () => toReward(order(), type),
    endLesson: () => (endLessonsShow.value = true),
  }

  return {
    changeShow,
    showGZ,
    endLessonsShow,
    power,
    evaluated,
    handlers,
    backFuc,
    startDoor,
    replaceCoach,
    endLessonsBtn,
    toEvaluate,
    share,
  }
}
