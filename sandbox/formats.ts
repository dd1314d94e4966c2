// The backend's own: with the app's formats, a fault there would agree with itself in every journey.

const twoDigits = (figure: number) => String(Math.floor(figure)).padStart(2, '0')

/** "07:05"; minutes go on beyond 59. */
export const minutesText = (seconds: number) =>
  `${twoDigits(seconds / 60)}:${twoDigits(seconds % 60)}`

/** "00:07:05" */
export const hoursText = (seconds: number) =>
  `${twoDigits(seconds / 3600)}:${minutesText(seconds % 3600)}`

/** "5′30″", from the seconds that a kilometre takes. */
export function paceText(lap: number) {
  const seconds = Math.round(lap)
  return `${Math.floor(seconds / 60)}′${twoDigits(seconds % 60)}″`
}

/** "5.20" */
export const kmText = (km: number) => km.toFixed(2)
