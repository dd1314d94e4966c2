import type { Device } from '../device'
import type { Area } from './areas'

/** What is chosen or typed before a control acts: one of some names, a text, or nothing. */
export interface Offer {
  label: string
  options?: string[]
  /** Stands in while nothing is typed. */
  example?: string
  /** The label of the phone's own control that goes on with what the sandbox answers. */
  handsTo?: string
  /** All its options stand in sight below the area's other controls, however many they are. */
  isList?: boolean
}

/** The sandbox's controls, by the name of their area. */
export type Offers = Record<string, Offer[]>

/** What came of a control, with what there is to read of it. */
export interface Outcome {
  done: boolean
  text: string
}

type KeyOf<Value> = {
  [Key in keyof Device]-?: Device[Key] extends Value ? Key : never
}[keyof Device]

/**
 * Shows a value of the phone and changes it. A facility that is loaded late hasn't set its default
 * yet: `initial` shows meanwhile.
 */
export type Setting = { label: string } & (
  | { toggle: KeyOf<boolean>; initial?: boolean }
  | { field: KeyOf<string | number>; type: 'text' | 'number'; initial?: string | number }
  | {
      [Key in KeyOf<string>]: {
        choice: Key
        /** The first is the facility's default. */
        names: Partial<Record<Device[Key], string>>
      }
    }[KeyOf<string>]
)

/** Lets something happen to the phone. */
export interface Act extends Offer {
  act: (device: Device, value: string) => unknown
  /** Why it can't happen, if it can't. */
  hindrance?: (device: Device, value: string) => string | undefined
}

/** Shows what the app holds and no page tells. It is read again and again. */
export interface Readout {
  label: string
  lines: () => string[]
}

/** The default export of a module in `src/host/controls/`: the frame's controls for one facility. */
export interface Facility {
  area: Area
  controls: (Setting | Act | Readout)[]
}
