import { globalData } from '@/common/globalData'
import { createOverlay } from '@/host/overlays'
import { push } from '@/host/pages'
import TrainingRecordCard from './TrainingRecordCard.vue'

export interface FinishedLesson {
  courseName: string
  courseTime: string
  courseImg: string
  /** Points won. */
  energy: number | string
  /** Kilocalories. */
  dissipations: number | string
  orderNo: string
}

/** Invites to look at the training record of a finished lesson. False: it stands there already. */
export function trainingRecordPopup({ orderNo, ...lesson }: FinishedLesson) {
  if (globalData.userEvaluationMaskLayer.isVisible()) return false
  globalData.userEvaluationPopupView?.close()
  globalData.userEvaluationMaskLayer.close()

  const mask = (globalData.userEvaluationMaskLayer = createOverlay())
  const onClose = () => {
    mask.close()
    card.close()
  }
  const card = (globalData.userEvaluationPopupView = createOverlay({
    background: 'transparent',
    card: TrainingRecordCard,
    onBack: onClose,
    props: {
      ...lesson,
      onClose,
      onOpen: () => {
        onClose()
        void push('subPackages/order/suggestIndex', { orderNumber: orderNo })
      },
    },
  }))
  mask.show()
  card.show()
  return true
}
