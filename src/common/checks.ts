/** A mobile number of the mainland. */
export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

/** The number in what was typed or pasted, such as "+86 138 0013 8000", cut only once it is bare. */
export const mobileIn = (text: string) =>
  text
    .replace(/\D/g, '')
    .replace(/^86(?=\d{11}$)/, '')
    .slice(0, 11)

/** The identity number in what was typed or pasted. */
export const idNumberIn = (text: string) => text.replace(/\s/g, '').toUpperCase().slice(0, 18)

/**
 * A resident identity number as it is built: region, birth date, sequence and check character.
 * Whether it belongs to anybody is the backend's to know.
 */
export const isIdNumber = (text: string) =>
  /^[1-9]\d{5}(19|20)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/i.test(text)
