/** The addresses of an action's explanations, in the order in which they are played. */
export const recordingsIn = (explainAudio?: string | null) =>
  (explainAudio ?? '').split(',').filter(Boolean)
