const padZero = (figure: number) => String(figure).padStart(2, '0')

/** "07:05"; minutes go on beyond 59. */
export const minutesText = (seconds: number) =>
  `${padZero(Math.floor(seconds / 60))}:${padZero(Math.floor(seconds % 60))}`

/** "00:07:05"; hours go on beyond 99. */
export const hoursText = (seconds: number) =>
  `${padZero(Math.floor(seconds / 3600))}:${minutesText(seconds % 3600)}`

/** "07:05", and "01:07:05" from an hour on. */
export function clockText(ms: number) {
  const hours = Math.floor(ms / 3_600_000)
  const rest = minutesText((ms % 3_600_000) / 1000)
  return hours ? `${padZero(hours)}:${rest}` : rest
}
