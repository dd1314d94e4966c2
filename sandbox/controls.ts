import type { Offer } from '../src/host/frame/control'
import type { Account } from './world/account/accounts'

/** Who is signed in on the framed phone. Asking for `user` refuses while nobody is. */
export interface Framed {
  readonly user: Account
}

/** A text is shown beside the control; anything else only means "done". */
type Run<Values extends unknown[]> = (framed: Framed, ...values: Values) => unknown

/**
 * A hand as the phone frame offers it. A module in `sandbox/control/<area>/` exports its own as
 * `controls`; within an area the label is the control's name.
 */
export interface Control extends Offer {
  run: Run<[value: string]>
}

export const button = (label: string, run: Run<[]>): Control => ({ label, run })

/** Takes a text; the example stands in while nothing is typed. */
export const typed = (label: string, example: string, run: Run<[text: string]>): Control => ({
  label,
  example,
  run,
})

/** Takes one of some values, each under the name that the frame shows for it. */
export const choice = <const Value>(
  label: string,
  options: Record<string, Value>,
  run: Run<[value: Value]>,
): Control => ({
  label,
  options: Object.keys(options),
  run: (framed, name) => run(framed, options[name]),
})
