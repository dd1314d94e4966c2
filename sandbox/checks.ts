// The backend's own: with the app's checks, a fault there would agree with itself in every journey.

/** A mobile number of the mainland. */
export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

/** A resident identity number as it is built; nobody here knows whose it is. */
export const isIdNumber = (text: string) =>
  /^[1-9]\d{5}(19|20)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/i.test(text)

/** A height in cm or a weight in kg; empty where it isn't known. */
export const isMeasure = (figure: number | string | null) =>
  /^(\d{1,3}(\.\d*)?|\.\d+)?$/.test(String(figure ?? ''))

/** Whether readers would take somebody of this name for the platform's staff. */
export const isOfficial = (name: string) =>
  /sorvek|官方|客服/i.test(name.normalize('NFKC').replace(/[^\p{L}\p{N}]/gu, ''))
