export interface Characteristic {
  uuid: string
  properties: { notify?: boolean; write?: boolean }
}

/** Something near the phone that speaks Bluetooth LE. */
export interface Peripheral {
  deviceId: string
  name: string
  /** The manufacturer data of its next advert. */
  advert: () => Uint8Array
  /** By their UUIDs. What has none only advertises. */
  services?: Record<string, Characteristic[]>
}

/** The whole UUID of a 16-bit one, in upper case as phones tell it. */
export const uuid = (short: string) => `0000${short}-0000-1000-8000-00805F9B34FB`

export const notifying = (short: string) => ({ uuid: uuid(short), properties: { notify: true } })
export const writable = (short: string) => ({ uuid: uuid(short), properties: { write: true } })
