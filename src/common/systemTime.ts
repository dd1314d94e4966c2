import { systemTime } from '@/api/common'
import { ignoreFailure } from '@/host/failure'
import { lateComponent } from '@/host/lateCode'
import { createOverlay } from '@/host/overlays'
import { dayjs } from './beijing'
import { globalData } from './globalData'

/** From here on a phone's clock makes lessons and deadlines wrong. */
const tolerance = 600_000

let behind = 0
/** Ms by which the phone's clock was behind the backend's when they were last compared. */
export const clockBehind = () => behind

/** Compares the phone's clock with the backend's, which tells Beijing time. */
export async function getSystemTime() {
  const time = await systemTime().catch(ignoreFailure)
  if (!time) return
  behind = dayjs(time).diff()
  if (Math.abs(behind) >= tolerance) showNotice()
  else hideNotice()
}

const card = lateComponent(() => import('@/common/cards/NoticeCard.vue'))

/** Only its button, or a clock that is right again, takes it away. */
function showNotice() {
  globalData.systemTimePopupView ??= createOverlay({
    background: 'transparent',
    card,
    onBack: 'held',
    props: {
      title: '温馨提示',
      text: '请注意，您的手机时间与北京时间不符。\n请重新设置时间，以便系统能够为您提供\n准确的服务。',
      forgiving: true,
      onConfirm() {
        void getSystemTime()
        hideNotice()
      },
    },
  })
  globalData.systemTimeMaskLayer.show()
  globalData.systemTimePopupView.show()
}

function hideNotice() {
  globalData.systemTimeMaskLayer.close()
  globalData.systemTimePopupView?.close()
}
