import { backing, isOnPhone } from './backing'
import { addControls, device } from './device'
import { ignoreFailure } from './failure'
import { grantOf, isAuthorized, requestPermissions } from './permissions'
import type { Notice } from './background'
import './runner'
import { sensedSteps } from './stepCounter/real'

declare module './device' {
  interface Device {
    /** The step counter runs. */
    countsSteps: boolean
    /** The notification under which it counts in the background. */
    stepNotice: Notice | null
  }
}

addControls({ countsSteps: false, stepNotice: null })

const stepsToday = backing({
  simulated: () => Math.max(Math.floor(device.steps) || 0, 0),
  real: sensedSteps,
})

/** A computer has none, and nothing to allow. */
export const hasStepCounter = backing({ simulated: true, real: isOnPhone })

const permission = 'android.permission.ACTIVITY_RECOGNITION'

export const grantedStepPermission = () => isAuthorized(permission)

/** Whether steps may be counted. Asks the user first, where the system still would. */
export async function checkStepPermission() {
  await requestPermissions([permission]).catch(ignoreFailure)
  return grantedStepPermission()
}

export interface StepReading {
  /** Today's; 0 without the permission. It falls back at midnight. */
  numberOfSteps: number
  /** Estimated, in metres and kcal. */
  distance: number
  calorie: number
}

/** Works whether or not anything started the counter. The very first call asks for the permission. */
export async function queryStepCounter(): Promise<StepReading> {
  if (!grantOf(permission)) await checkStepPermission()
  const numberOfSteps = grantedStepPermission() ? stepsToday() : 0
  return { numberOfSteps, distance: numberOfSteps * 0.7, calorie: numberOfSteps * 0.03 }
}

/** Android: keeps counting in the background, under this notification. */
export function initStep({ contentTitle, contentText }: Notice) {
  device.stepNotice = { contentTitle, contentText }
}

export function startStepCounter() {
  device.countsSteps = true
}

/** The day's count stays. */
export function stopStepCounter() {
  device.countsSteps = false
}

/** Stops the step counter and takes its notification away; harmless when it doesn't run. */
export function destroyStep() {
  stopStepCounter()
  device.stepNotice = null
}
