import { backing, isOnPhone } from './backing'
import { followLink } from './browser'
import { leavesPhone } from './device'
import { askUser, createOverlay } from './overlays'
import CallScreen from './CallScreen.vue'

/** Many a tablet and computer can't, and none tells. */
const canCall = /Mobile/.test(navigator.userAgent) && !/iPad/.test(navigator.userAgent)

function call(number: string) {
  // It may come from another user, and "*" and "#" would make it a command to the phone.
  followLink({ href: `tel:${number.replace(/[^\d+,]/g, '')}` })
  if (canCall) return
  // It may be a call for help.
  const way = { title: `请用手机拨打 ${number}`, content: '平板或电脑可能无法拨出电话' }
  void askUser({ ...way, confirmText: '知道了', cancelText: '' })
}

/** The phone calls the number: its own call screen covers the app until the user hangs up. */
export const dial = backing({
  simulated(number: string) {
    // A link can have the rest of a real phone simulated, but this may be a call for help.
    if (isOnPhone) return call(number)
    leavesPhone('call', number)
    const onHangUp = () => screen.close()
    const screen = createOverlay({
      background: 'var(--system-dark)',
      card: CallScreen,
      props: { number, onHangUp },
      onBack: onHangUp,
    })
    screen.show()
  },
  real: call,
})
