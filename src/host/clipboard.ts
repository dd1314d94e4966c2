import { failAs, Failure } from './failure'

/** Copies a text. Rejects when the phone refuses. Both phones use the browser's clipboard. */
export async function copyText(text: string) {
  // There is none where the connection isn't secure.
  if (!navigator.clipboard) throw new Failure('unavailable', 'setClipboardData:fail')
  await navigator.clipboard.writeText(text).catch(failAs('unavailable'))
}
