/** The state of a part of the world, to be compared. */
export const snapshotOf = (state: unknown) =>
  JSON.stringify(state, (name, value) => {
    // Long, and never changed once a workout has ended.
    if (name === 'track') return undefined
    return value instanceof Map || value instanceof Set ? [...value] : value
  })
