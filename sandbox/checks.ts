// The backend's own: with the app's checks, a fault there would agree with itself in every journey.

/** A mobile number of the mainland. */
export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

/** A resident identity number as it is built; nobody here knows whose it is. */
export const isIdNumber = (text: string) =>
  /^[1-9]\d{5}(19|20)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/i.test(text)

/** A height in cm or a weight in kg; empty where it isn't known. */
export const isMeasure = (figure: number | string | null) =>
  /^(\d{1,3}(\.\d*)?|\.\d+)?$/.test(String(figure ?? ''))

// With the Cyrillic, Greek and other letters and the figures that look like those of the name.
const brand = /[sѕꜱտꮪꓢ5][oоοօᴏⲟꓳ0][rгᴦʀꭱꮢꓣ][vѵνᴠꮩꓦ][eеεᴇꭼꓰ3][kкκᴋⲕꮶꓗ]/iu

const officialNames = [
  /官方|客服/,
  // The platform's own rows among the chats.
  /(服[务務]|系[统統]|平[台臺]|[账帳][户戶]|教[练練])通知|交易物流/,
  // By themselves or with an office. Else these words are anybody's: 突破平台期, 系统训练.
  /^(系[统統]|平[台臺])(消息|公告|提醒|助手|管理|[员員]|退款|[财財][务務]|[审審]核|安全|服[务務]|中心|[小一二三号])*$/,
]

/** Whether readers would take somebody of this name for the platform or its staff. */
export function isOfficial(name: string) {
  const plain = name.normalize('NFKD')
  // Some letters can't be seen.
  const letters = plain.replace(/[^\p{L}\p{N}]|\p{DI}/gu, '')
  // Nobody reads the letters and figures around Chinese words as a part of them.
  const chinese = plain.replace(/\P{Script=Han}/gu, '')
  return brand.test(letters) || officialNames.some((official) => official.test(chinese))
}
