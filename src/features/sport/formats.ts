/** "5′30″", from the seconds that a kilometre takes. */
export function paceText(seconds: number) {
  const whole = Math.round(seconds)
  return `${Math.floor(whole / 60)}′${String(whole % 60).padStart(2, '0')}″`
}

/** The seconds in a pace: 330 for "5′30″". NaN for any other text. */
export function convertToSeconds(pace: string) {
  const [minutes, seconds] = pace.split(/[′″]/).filter(Boolean)
  return 60 * parseInt(minutes) + parseInt(seconds)
}

/** "5.20" */
export const kmText = (km: number | string = 0) => Number(km).toFixed(2)
