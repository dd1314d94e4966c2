import { failureIn } from '@/host/failure'
import type { Engine } from '@/host/im/engine'
import { toast } from '@/host/overlays'

/** The one messaging engine of the app, from shortly after its launch on. */
export const holder: { RCIMIWEngineInstance?: Engine } = {}

export const engineInited = () => Boolean(holder.RCIMIWEngineInstance)

let tellReady: () => void
/** For a page that a link opens at the launch: before it settles, operations end silently. */
export const engineReady = new Promise<void>((resolve) => (tellReady = resolve))
export const announceEngine = () => tellReady()

/** What callers give as it comes from an address or a field: text or a number. */
export type Numeric = number | string

export const toInteger = (value: unknown) => parseInt(String(value), 10)

/**
 * Whether none of these fields is empty text or an empty list; the first one that is shows its
 * toast. Numbers are never empty. A missing field is the caller's mistake and throws.
 */
export function isFilled<Fields>(fields: Fields, texts: [keyof Fields, string][]) {
  for (const [name, text] of texts) {
    if ((fields[name] as { length?: number }).length !== 0) continue
    toast(text)
    return false
  }
  return true
}

/** Chat operations never fail towards their caller: a failure is only logged. */
export async function attempt(operation: string, run: () => unknown) {
  try {
    await run()
  } catch (error) {
    const failure = failureIn(error)
    if (failure) console.error(`Chat, ${operation}:`, failure)
  }
}
