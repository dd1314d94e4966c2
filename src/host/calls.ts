import { leavesPhone } from './device'
import { createOverlay } from './overlays'
import CallScreen from './CallScreen.vue'

/** The phone calls the number: its own call screen covers the app until the user hangs up. */
export function dial(number: string) {
  leavesPhone('call', number)
  const screen = createOverlay({
    background: 'var(--system-dark)',
    card: CallScreen,
    props: { number, onHangUp: () => screen.close() },
  })
  screen.show()
}
