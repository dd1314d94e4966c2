/** Whoever calls it while it runs waits for the same run. */
export function oneAtATime(run: () => Promise<void>) {
  let running: Promise<void> | undefined
  return () => (running ??= run().finally(() => (running = undefined)))
}
