// The backend's own: with the app's checks, a fault there would agree with itself in every journey.

/** A mobile number of the mainland. */
export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

/** A resident identity number as it is built; nobody here knows whose it is. */
export const isIdNumber = (text: string) =>
  /^[1-9]\d{5}(19|20)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/i.test(text)

/** A height in cm or a weight in kg; empty where it isn't known. */
export const isMeasure = (figure: number | string | null) =>
  /^(\d{1,3}(\.\d*)?|\.\d+)?$/.test(String(figure ?? ''))

const officialNames = [
  // With the Cyrillic, Greek and other letters and the figures that look like those of the name.
  /[sѕꜱ5][oоοօᴏ0][rгᴦʀ][vѵνᴠ][eеεᴇ3][kкκᴋ]/iu,
  /官方|客服/,
  // The platform's own rows among the chats.
  /(服[务務]|系[统統]|平[台臺]|[账帳][户戶]|教[练練])通知|交易物流/,
  // Else these words are anybody's: 突破平台期, 系统训练.
  /^(系[统統]|平[台臺])(消息|公告|助手|管理[员員])?$/,
]

/** Whether readers would take somebody of this name for the platform or its staff. */
export function isOfficial(name: string) {
  const letters = name.normalize('NFKD').replace(/[^\p{L}\p{N}]/gu, '')
  return officialNames.some((official) => official.test(letters))
}
