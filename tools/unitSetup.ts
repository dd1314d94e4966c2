/** A mistake that the app reports fails the run, as it fails a journey. Node has no such function. */
globalThis.reportError = (mistake) =>
  queueMicrotask(() => {
    throw mistake
  })
