/** The simulated phone's own clock, in the zone in which it stands: "9:05". */
export const wallClock = (now: Date) =>
  `${now.getHours()}:${String(now.getMinutes()).padStart(2, '0')}`
