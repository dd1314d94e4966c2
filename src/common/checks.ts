/** A mobile number of the mainland. */
export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

/**
 * A resident identity number as it is built: region, birth date, sequence and check character.
 * Whether it belongs to anybody is the backend's to know.
 */
export const isIdNumber = (text: string) =>
  /^[1-9]\d{5}(19|20)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/i.test(text)
