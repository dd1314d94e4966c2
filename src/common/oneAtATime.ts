/** Whoever calls it while it runs waits for the same run. */
export function oneAtATime<Result>(run: () => Promise<Result>) {
  let running: Promise<Result> | undefined
  return () => (running ??= run().finally(() => (running = undefined)))
}
