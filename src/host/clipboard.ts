import { failAs } from './failure'

/** Copies a text. Rejects when the phone refuses. */
export const copyText = (text: string) =>
  navigator.clipboard.writeText(text).catch(failAs('unavailable'))
