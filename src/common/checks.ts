/** A mobile number of the mainland. */
export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

/**
 * The number in what was typed or pasted, such as "+86 138 0013 8000". One digit too many stays in
 * sight: cut off, it would leave another whole number where it was typed into the middle.
 */
export const mobileIn = (text: string) => text.replace(/\D/g, '').replace(/^86(?=\d{11}$)/, '')

/** The identity number in what was typed or pasted, as whole. */
export const idNumberIn = (text: string) => text.replace(/\s/g, '').toUpperCase()

/**
 * A resident identity number as it is built: region, birth date, sequence and check character.
 * Whether it belongs to anybody is the backend's to know.
 */
export const isIdNumber = (text: string) =>
  /^[1-9]\d{5}(19|20)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/i.test(text)
