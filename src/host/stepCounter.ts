import { addControls, device } from './device'

declare module './device' {
  interface Device {
    /** The step counter runs. */
    countsSteps: boolean
  }
}

addControls({ countsSteps: false })

/** Stops the step counter for good; harmless when it doesn't run. */
export function destroyStep() {
  device.countsSteps = false
}
