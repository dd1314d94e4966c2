import { markRaw } from 'vue'
import { backing } from './backing'
import { addControls } from './device'
import { Failure } from './failure'
import { visitScreen } from './pageOverlay'
import { requestPermissions } from './permissions'

declare module './device' {
  interface Device {
    /** What the code before the camera says. The next scan reads it, and takes it away. */
    codeInSight: string
  }
}
addControls({ codeInSight: '' })

const loadCamera = backing({
  simulated: async () => (await import('./scanner/SimulatedCamera.vue')).default,
  real: async () => (await import('./scanner/LiveCamera.vue')).default,
})

/**
 * The phone's scanner: answers the text of a QR code before the camera or in a picture. Rejects when
 * the user gives up, the camera is refused or the picture holds no code.
 */
export async function scanCode(): Promise<string> {
  const { granted } = await requestPermissions(['camera'])
  if (!granted.length) throw new Failure('unavailable', 'scanCode:fail auth deny')
  const [screen, camera] = await Promise.all([import('./scanner/ScanScreen.vue'), loadCamera()])
  const text = await visitScreen<string>(screen.default, { camera: markRaw(camera) })
  if (!text) throw new Failure('unavailable', 'scanCode:fail')
  return text
}
